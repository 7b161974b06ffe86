/*
 * Turns the current time into an array of seeds for forum posts, each with a title, an author, a
 * section, an age and a list of typed fields. The small helpers build the HTML, votes and dates
 * for those fields, while the media helpers supply both the records and the marks that place them
 * in the text, linked by id. Some posts also depend on others: 1001 links to 1018, and 1018 names
 * attachment 78010203 of post 1020 and repeats the titles and comment counts of 1015 and 1009.
 * Change such ids and copies together.
 */
import type { VoteItem } from '../../../src/core/records'
import { HOME, postUrl, topicUrl } from './addresses'
import { emoji } from './emojis'
import type { EntrySeed } from './entry'
import {
  attachment,
  type Film,
  field,
  files,
  image,
  markImage,
  markVideo,
  mention,
  video,
} from './media'

/**
 * Ages are counted in minutes, so `5 * hour` is 300 and a bare `age: 30` means half an hour.
 * `lastAnswer` uses the same unit and is never larger than the `age` beside it, so that no answer
 * comes before its post; post 1035 has 2 for both. Keep this order when changing either number.
 */
const hour = 60
/**
 * One day is 1440 minutes. Don't use it in sums with `now`, which is in milliseconds: the
 * enrolment deadlines and `date` multiply by 86400_000 instead. For the extra videos at the end of
 * the list, `(20 + index * 9) * day` gives ages of 20, 29, 38, 47 and 56 days, so no two of them
 * have the same age.
 */
const day = 24 * hour
/**
 * Wraps each argument in its own `<p>` and joins them without a separator: `('a', 'b')` gives
 * `<p>a</p><p>b</p>`, and no arguments give an empty string. Nothing is escaped, because callers
 * pass markup such as `<b>`, links and image marks; a literal `<` has to be written as an entity.
 * Headings, tables and lists must stay outside, between two calls as in post 1001, because HTML
 * parsers end an open paragraph when such a block starts.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
/**
 * Fixes the type and the label of the main text, so that posts differ only in the HTML they pass.
 * It adds no tags of its own: plain text needs `paragraphs` around it, whereas post 1002 joins
 * lines that bring their own tags, some of them deliberately left open. Posts without a main text
 * call `field` directly with another type, for example `TEXTAREA` in post 1023, where line breaks
 * are written as `\n` instead of tags.
 */
const content = (html: string) => field('CONTENT', html, '正文')

/**
 * The backslashes keep the inner backticks and `${name}` as plain text; without them the template
 * would end early or look for a variable `name`. The `&` must be replaced first: otherwise the
 * `&lt;` made from `<` would become `&amp;lt;` and readers would see the entity instead of the
 * character. As it is, ` <欢迎>` becomes ` &lt;欢迎&gt;`. Line breaks and indentation belong to the
 * string and show up inside the `<pre>` of post 1001, so indenting these lines differently changes
 * the sample.
 */
const code = `function greet(name: string) {
  // 换行和缩进要原样保留
  if (!name) return '你好，陌生人'
  return \`你好，\${name} <欢迎>\`
}`
  .replace(/&/g, '&amp;')
  .replace(/</g, '&lt;')
  .replace(/>/g, '&gt;')

/**
 * Combines three lists by position, so `votes` needs one count per text; a missing count would
 * leave `votesNumber` undefined. The id is the vote's id followed by a position starting at 1:
 * vote 61 gets options 611 to 614. `more` may be shorter or empty, since spreading undefined adds
 * nothing, and it comes last so that its values win. `0 as const` keeps the literal type, which
 * would otherwise widen to `number`. The percentage stays blank here; only the counts are given.
 */
const options = (id: string, texts: string[], votes: number[], more: object[] = []) =>
  texts.map((text, index) => ({
    id: `${id}${index + 1}`,
    text,
    isChecked: 0 as const,
    votesNumber: votes[index],
    percentage: '',
    ...more[index],
  }))

/**
 * The total is added up from the counts, so the two can't disagree: vote 61 gets 126 + 98 + 77 +
 * 143 = 444. In vote 65 the sum is 288 + 131 + 93 = 512, the number of participants that the text
 * of post 1007 mentions, so change both together. Defaults describe a text vote with one choice;
 * `more` is spread last and replaces them, as in vote 62 with `IMAGE` and two choices.
 * `optionMore` follows the order of `texts`.
 */
const vote = (
  id: string,
  subject: string,
  texts: string[],
  votes: number[],
  more: Partial<VoteItem> = {},
  optionMore: object[] = [],
): VoteItem => ({
  id,
  type: 'TEXT',
  subject,
  optionNum: 1,
  totalVotesNumber: votes.reduce((sum, count) => sum + count, 0),
  options: options(id, texts, votes, optionMore),
  ...more,
})

/**
 * Gives the calendar day at UTC+8 as YYYY-MM-DD, whatever time zone the machine uses:
 * `toISOString` prints UTC, so eight hours are added first. Take a Monday at 17:30 UTC and `days`
 * of 4: the sum is Saturday 01:30 and Saturday is returned, while without the shift it would be
 * Friday. Negative days give a past date, as for the closed vote in post 1007. Callers append a
 * time such as ` 18:00` if they need one. A `now` that isn't a valid number makes `toISOString`
 * throw.
 */
const date = (now: number, days: number) =>
  new Date(now + days * 86400_000 + 8 * 3600_000).toISOString().slice(0, 10)

/** Enough videos to make the row of related videos wider than the screen, so that it scrolls. */
const moreVideos: [title: string, film: Film][] = [
  ['清晨六点的湖边', 'day'],
  ['食堂师傅的一天', 'dish'],
  ['怎么借会议室', 'guide'],
  ['下班后的篮球场', 'day'],
  ['一碗面的三分钟', 'dish'],
]

/** Creates new records at each call, because each copy of the sample data changes separately. */
export function createSamplePosts(now: number): EntrySeed[] {
  // Images get a name here if several places need the same record or if a list is built from them.
  // Others are created twice with the same arguments, once for `images` and once for the mark, and
  // then both calls have to stay equal. In the ids, the three digits before the last one repeat
  // the end of the post's id: 88010011 is image 1 of post 1001. Following this pattern keeps new
  // ids from clashing. No size is passed here, so the default of `image` applies.
  const lake = image('88010011', 'lake-4')
  // A medium 4:3 picture that has a paragraph of its own in post 1001, after the ordered list. The
  // post lists `lake`, `desk` and `small` in the same order in which its text marks them.
  const desk = image('88010012', 'desk-2', 640, 480)
  // At 160 by 120 this is small enough to stand in the middle of a sentence: post 1001 marks it
  // between words of one paragraph, unlike `lake` and `desk`, which fill a paragraph each. A
  // larger size would defeat that sentence, which says that a small inline image is shown
  // properly.
  const small = image('88010013', 'flower-1', 160, 120)
  // More than five times as tall as it is wide (4200 / 750 = 5.6), for the layout samples in post
  // 1032. That post lists its images as `long`, `wide`, `waving` but marks them in its text in the
  // opposite order, so a mark has to be matched to its record by id and not by position.
  const long = image('88010321', 'notice-1', 750, 4200)
  // The counterpart of `long`: 2400 / 500 makes it 4.8 times as wide as it is tall. Post 1032 puts
  // it below a table of ten columns, whose header cells ask for 140 pixels each, so that content
  // wider than a usual text column appears in both forms.
  const wide = image('88010322', 'mountain-9', 2400, 500)
  // The last argument sets single properties of the record. Here the address points to a
  // particular GIF file, because the caption in post 1032 promises a picture that moves. `url` and
  // `extension` describe the same file and should be changed together. The scene name is still
  // passed, since the arguments are positional and the size and the properties come after it.
  const waving = image('88010323', 'cat-1', 240, 180, {
    url: '/qzmedia/files/wave.gif',
    extension: 'gif',
  })
  // Creates ids 88010170 to 88010172. The middle picture is upright at 800 by 1000 and the two
  // around it are 1200 by 800, so the gallery of post 1017 has to cope with mixed shapes. That
  // post uses this array twice, for `images` and for the marks in its `PICTURE` field, so a scene
  // added here appears in both. Beyond ten scenes the index would have two digits and the ids
  // would become longer than the others.
  const sofa = ['room-3', 'room-8', 'coffee-5'].map((scene, index) =>
    image(`8801017${index}`, scene, index === 1 ? 800 : 1200, index === 1 ? 1000 : 800),
  )
  // Even positions are 1200 by 800 and odd ones 1200 by 1600, because `index % 2` is 0 or 1 and 0
  // counts as false: `lake-11` lies flat, `mountain-3` stands upright. Post 1019 takes both its
  // `images` and the `imgIds` of its `PICTURE_DETAIL` field from this array, which keeps ids and
  // order equal. Its title speaks of six photos and its description of one for each day from
  // Monday to Saturday, so the number of scenes should stay at six.
  const album = ['lake-11', 'mountain-3', 'flower-6', 'night-2', 'campus-12', 'cat-8'].map(
    (scene, index) => image(`8801019${index}`, scene, 1200, index % 2 ? 1600 : 800),
  )
  // Order and number matter, because post 1006 connects these squares to vote options by position.
  // In vote 62 the first option gets image 88010060, the second 88010061 and so on; with one dish
  // fewer, the last of the four options would have no `imageId`. Vote 64 also uses the first two
  // as pictures for its audio options, and with fewer than two dishes reading `id` there would
  // throw and no posts would be created at all.
  const dishes = ['food-1', 'food-2', 'food-6', 'food-9'].map((scene, index) =>
    image(`8801006${index}`, scene, 600, 600),
  )
  // Used only in post 1027, where the post itself, its video and its attachment carry status 0 as
  // well. The image and the video receive it through their last argument, whereas the attachment
  // is spread into a new object with `status` after the spread; the other way round, a status from
  // `attachment` would replace the 0.
  const pending = image('88010271', 'coffee-9', 900, 600, { status: 0 })
  // Has the same size as `pending`, so in post 1027 the two differ only in id, scene and status.
  // The text of that post marks three images in a row: 88010273, which is created without a status
  // of its own, then `pending`, then this one. That puts the different states side by side in one
  // post. Keep all three in `images` too, since the marks refer to them by id.
  const rejected = image('88010272', 'cat-5', 900, 600, { status: 2 })

  return [
    {
      id: '1001',
      title: '#新人第一周# 写给新同事：园区生活和工作的第一份指南',
      by: '2004',
      sectionId: '101',
      age: 5 * hour,
      lastAnswer: 6,
      plannedComments: 86,
      images: [lake, desk, small],
      attachments: [attachment('78010011', '园区班车时刻表.pdf')],
      post: { subTitle: '收藏这一篇就够了', isElitePost: 1 },
      fields: [
        content(
          `<h2>一、到公司的第一天</h2>${paragraphs(
            `欢迎加入！先去 <b>A 座一楼</b> 领工牌，再到工位找 ${mention('周以宁', '2002')}，她会带你熟悉环境${emoji('微笑')}。如果迷路了，湖边的路牌写得很清楚。`,
            markImage(lake),
            '中午十一点半以后食堂人最多，<span style="color:#d9364f">建议错峰</span>。二楼清淡，三楼有各地风味，<u>周三的番茄牛腩</u>值得早点去。',
          )}<blockquote><p>“别怕问问题。第一周问的问题，比第一年问的便宜得多。”</p><p>—— 一位不愿意透露姓名的老同事</p></blockquote><h2>二、怎么来上班</h2><table border="1" style="width:620px"><thead><tr><th>线路</th><th>首班</th><th>末班</th><th>途经</th><th>备注</th></tr></thead><tbody><tr><td>一号线</td><td>07:10</td><td>21:30</td><td>河西、图书馆、A 座</td><td>周五加开一班</td></tr><tr><td>二号线</td><td>07:20</td><td>22:00</td><td>东门、体育馆、C 座</td><td></td></tr><tr><td>五号线</td><td>07:30</td><td>20:40</td><td>地铁站、湖边、食堂</td><td>雨天在天桥下等</td></tr></tbody></table><h2>三、第一段代码</h2>${paragraphs(
            '提交之前先跑一遍测试，命令在仓库的说明里。下面这段是每个人都会写的：',
          )}<pre><code class="language-typescript">${code}</code></pre><ol><li>先读说明，再问人；</li><li>改动小一点，提交勤一点；</li><li>卡住超过半小时，就站起来走走。</li></ol>${paragraphs(
            markImage(desk),
            `更多资料见<a href="${postUrl('1018')}">这篇文章</a>和话题 <a href="${topicUrl('5001')}">#园区早餐地图#</a>，也可以看外部网站 <a href="https://example.com/?a=1&section=2">example.com</a>。`,
            `行内的小图 ${markImage(small)} 也能正常显示。祝你第一周顺利！${emoji('加油')}`,
          )}`,
        ),
        files({ id: '78010011', type: 'FILE' }),
      ],
    },
    {
      id: '1002',
      title: '标题里的 <img src=x onerror="window.hacked=1"> & &lt;b&gt; "引号" 都只是文字',
      by: '4009',
      sectionId: '102',
      age: 2 * day,
      plannedComments: 9,
      images: [image('88010021', 'cat-2')],
      fields: [
        content(
          [
            '<p>下面每一行都想运行脚本，页面上应当什么都不发生。</p>',
            '<p><img src="x" onerror="window.hacked=1">图片的错误处理</p>',
            '<script>window.hacked=1</script><p>脚本标签</p>',
            '<p><a href="javascript:window.hacked=1">脚本地址</a>，<a href=" jAvAsCrIpT&#58;window.hacked=1">换一种写法</a>，<a data-href="javascript:window.hacked=1">再换一种</a></p>',
            '<p onclick="window.hacked=1" style="width:100px;background:url(javascript:window.hacked=1)">点我</p>',
            '<svg onload="window.hacked=1"><a xlink:href="javascript:window.hacked=1"><text y="20">矢量图</text></a></svg>',
            '<iframe src="javascript:parent.hacked=1"></iframe><object data="x"></object><form action="javascript:window.hacked=1"><button>表单</button></form>',
            `<p>[img::::88010021:::| style="width:300px;height:200px;' onload='window.hacked=1"::]</p>`,
            `<p>[img::::88010021:::|style="width:300px;"onmouseover="window.hacked=1"::]</p>`,
            `<p>[at::::maskName="><img src=x onerror=window.hacked=1>::::maskId=4009::::] 提及里的标签</p>`,
            '<p>[emoji:"><img src=x onerror=window.hacked=1>] 表情里的标签</p>',
            '<p>实体：&lt;img src=x onerror=window.hacked=1&gt; &amp;lt;script&amp;gt; 5 &lt; 6 &amp;&amp; 7 &gt; 3 &sect 空格&nbsp;空格</p>',
            '<p>没有关上的标签 <b>粗体 <i>斜体 <table><tr><td>表格里的文字</p>',
            '<p style="position:fixed;top:0;left:0;width:100%;height:100%;z-index:9999">盖住整个页面</p>',
            '<math><mtext><table><mglyph><style><img src=x onerror="window.hacked=1">',
          ].join(''),
        ),
        field(
          'TEXTAREA',
          '纯文本字段：<img src=x onerror="window.hacked=1">\n第二行 &lt;b&gt; #话题"onclick="window.hacked=1#',
        ),
      ],
    },
    {
      id: '1003',
      title: '一千楼挑战：说说你今天遇到的一件小事',
      by: '3010',
      sectionId: '115',
      age: 6 * day,
      lastAnswer: 1,
      plannedComments: 1180,
      images: [image('88010031', 'poster-2')],
      post: { top: 1 },
      fields: [
        content(
          `${paragraphs(
            `不用很大，也不用很特别。可以是电梯里有人帮你按住了门，也可以是今天的汤刚好不咸${emoji('爱心')}。`,
          )}${markImage(image('88010031', 'poster-2'))}${paragraphs('满一千楼，我们把大家的小事印成一本小册子，放在图书馆三楼。')}`,
        ),
      ],
    },
    {
      id: '1004',
      title: '食堂三楼要不要取消香菜？请各位理性讨论',
      by: '3002',
      sectionId: '104',
      age: 3 * day,
      lastAnswer: 3,
      plannedComments: 640,
      images: [image('88010041', 'food-4')],
      fields: [
        content(
          paragraphs(
            '最近收到两种完全相反的意见：一半同事希望所有面条默认加香菜，一半同事希望永远不要看见它。',
            markImage(image('88010041', 'food-4')),
            '我们准备下个月试行“自助香菜台”，想先听听大家的想法。',
          ),
        ),
      ],
    },
    {
      id: '1005',
      title: '投票：下一场草坪电影放什么',
      by: '3003',
      sectionId: '115',
      age: 9 * hour,
      plannedComments: 42,
      post: { templateId: 10 },
      fields: [
        content(paragraphs('周五晚上七点半，自带坐垫，茶水管够。每人一票，结果周四公布。')),
        field('VOTE', {
          votes: [
            vote(
              '61',
              '你最想看哪一部？',
              ['《夏日邮局》', '《第七个站台》', '《灯塔以北》', '都行，有爆米花就好'],
              [126, 98, 77, 143],
            ),
          ],
        }),
        field('VALIDITY_PERIOD_CUSTOMIZED', `${date(now, 4)} 18:00`, '截止时间'),
      ],
    },
    {
      id: '1006',
      title: '年度食堂评选：最好看、最好吃、最好听',
      by: '3002',
      sectionId: '104',
      age: day,
      plannedComments: 57,
      images: dishes,
      attachments: [
        attachment('78010061', '开饭铃一号.mp3'),
        attachment('78010062', '开饭铃二号.mp3'),
      ],
      post: { templateId: 10 },
      fields: [
        content(paragraphs('三个题目可以分开投，图片点开能看大图。')),
        field('VOTE', {
          votes: [
            vote(
              '62',
              '最好看的菜（最多选两个）',
              ['春日牛腩', '碧绿豆腐', '金汤酸菜', '彩椒鸡丁'],
              [88, 64, 92, 35],
              { type: 'IMAGE', optionNum: 2 },
              dishes.map(({ id }) => ({ imageId: id })),
            ),
            vote(
              '63',
              '最好吃的窗口（最多选三个）',
              ['二楼汤品', '三楼面档', '一楼早餐', '四楼小炒', '夜宵炖盅'],
              [120, 156, 99, 87, 61],
              { optionNum: 3 },
            ),
            vote(
              '64',
              '开饭铃用哪一首',
              ['一号：轻快', '二号：舒缓'],
              [45, 51],
              { type: 'AUDIO' },
              [
                { audioId: '78010061', imageId: dishes[0].id },
                { audioId: '78010062', imageId: dishes[1].id },
              ],
            ),
          ],
        }),
        field('VALIDITY_PERIOD_CUSTOMIZED', date(now, 12), '截止时间'),
      ],
    },
    {
      id: '1007',
      title: '投票结果：班车首班时间',
      by: '3005',
      sectionId: '105',
      age: 20 * day,
      plannedComments: 31,
      post: { templateId: 10, expireStatus: 2 },
      fields: [
        content(paragraphs('感谢 512 位同事参与，从下月起首班提前十分钟。')),
        field('VOTE', {
          votes: [
            vote('65', '首班车几点发车合适？', ['07:00', '07:10（现行）', '07:20'], [288, 131, 93]),
          ],
        }),
        field('VALIDITY_PERIOD_CUSTOMIZED', `${date(now, -6)} 12:00`, '截止时间'),
      ],
    },
    {
      id: '1008',
      title: '园区的一天：从第一班车到最后一盏灯',
      by: '3010',
      sectionId: '110',
      age: 14 * hour,
      plannedComments: 73,
      videos: [video('98010081', 'day')],
      post: { templateId: 11, contentType: 'VIDEO', isVideoPost: 1 },
      fields: [
        field('VIDEO', { id: '98010081', openSubtitles: 1, allowSendSubtitles: 1 }),
        field(
          'INTRODUCTION',
          '用二十六秒看完普通的一天。\n拍摄：社区小编\n#我的工位# 也欢迎大家投稿，长短不限，入选的视频会在食堂大屏播放。\n感谢班车队、食堂和值班的保安师傅出镜。',
        ),
      ],
    },
    {
      id: '1009',
      title: '新员工指南：八件小事，一分半看完',
      by: '3008',
      sectionId: '101',
      age: 4 * day,
      plannedComments: 128,
      videos: [video('98010091', 'guide')],
      post: { templateId: 11, contentType: 'VIDEO', isVideoPost: 1 },
      fields: [
        field('VIDEO', { id: '98010091' }),
        field(
          'INTRODUCTION',
          '领工牌、坐班车、找食堂、借图书、约会议室、参加社团……新同事最常问的八件事都在这里。',
        ),
      ],
    },
    {
      id: '1010',
      title: '番茄牛腩煲，周三二楼见',
      by: '3002',
      sectionId: '104',
      age: 30,
      plannedComments: 25,
      videos: [video('98010101', 'dish')],
      post: { templateId: 11, contentType: 'VIDEO', isVideoPost: 1 },
      fields: [
        field('VIDEO', { id: '98010101' }),
        field('INTRODUCTION', '番茄分两次放，汤才浓。#园区早餐地图#'),
      ],
    },
    {
      id: '1011',
      title: '两段小视频：早晨和中午',
      by: '2007',
      sectionId: '110',
      age: 2 * day,
      plannedComments: 18,
      videos: [video('98010111', 'day'), video('98010112', 'guide')],
      fields: [
        content(
          `${paragraphs('早晨：')}${markVideo('98010111')}${paragraphs('中午，换一段长一点的：')}${markVideo('98010112')}${paragraphs('两段不能同时播放。')}`,
        ),
      ],
    },
    {
      id: '1012',
      title: '报名：湖边夜跑，环湖两圈',
      by: '3009',
      sectionId: '115',
      age: 7 * hour,
      plannedComments: 36,
      images: [image('88010121', 'run-3')],
      attachments: [attachment('78010121', '湖边跑团活动方案.docx')],
      post: { templateId: 12 },
      card: { activity: { endTime: now + 3 * 86400_000, numEntry: 17, fullEntry: 30 } },
      fields: [
        content(
          paragraphs(
            '每周三晚上七点，湖边东侧码头集合。配速六分半到七分，中途有补给。',
            markImage(image('88010121', 'run-3')),
          ),
        ),
        field('ACTIVITY_ENROLLMENT', {
          enroleLimitTime: now + 3 * 86400_000,
          enroleLimitNumber: 30,
          enrolledNumber: 17,
          remainingNumber: 13,
          isEnrolled: false,
          properties: [
            {
              id: '1',
              propertiesType: 'NAME',
              propertiesName: '姓名',
              propertiesDesc: '与工牌一致',
            },
            {
              id: '2',
              propertiesType: 'EMPLOYEE_NUMBER',
              propertiesName: '工号',
              propertiesDesc: '',
            },
            {
              id: '3',
              propertiesType: 'RADIO_BUTTON',
              propertiesName: '衣服尺码',
              propertiesDesc: '发放纪念衫',
              options: ['S', 'M', 'L', 'XL'].map((optionName, i) => ({ id: `3${i}`, optionName })),
            },
            {
              id: '4',
              propertiesType: 'CHECKBOX',
              propertiesName: '想参加的环节',
              propertiesDesc: '可多选',
              options: ['热身', '环湖跑', '拉伸课', '合影'].map((optionName, i) => ({
                id: `4${i}`,
                optionName,
              })),
            },
            { id: '5', propertiesType: 'DATE', propertiesName: '上次跑步日期', propertiesDesc: '' },
            {
              id: '6',
              propertiesType: 'JOIN_NUMBER',
              propertiesName: '参加人数',
              propertiesDesc: '可以带家属',
            },
            {
              id: '7',
              propertiesType: 'TEXT',
              propertiesName: '备注',
              propertiesDesc: '过敏、旧伤等',
            },
          ],
        }),
        files({ id: '78010121', type: 'FILE' }),
      ],
    },
    {
      id: '1013',
      title: '羽毛球双打友谊赛',
      by: '3009',
      sectionId: '115',
      age: 16 * day,
      plannedComments: 44,
      post: { templateId: 12, expireStatus: 2 },
      card: { activity: { endTime: now - 5 * 86400_000, numEntry: 32, fullEntry: 32 } },
      fields: [
        content(paragraphs('三十二位选手已经集齐，冠军是隔壁工位的老王。照片稍后补上。')),
        field('ACTIVITY_ENROLLMENT', {
          enroleLimitTime: now - 5 * 86400_000,
          enroleLimitNumber: 32,
          enrolledNumber: 32,
          remainingNumber: 0,
          isEnrolled: false,
          properties: [
            { id: '1', propertiesType: 'NAME', propertiesName: '姓名', propertiesDesc: '' },
          ],
        }),
      ],
    },
    {
      id: '1014',
      title: '新年祝福：给家人寄一份心意',
      by: '3003',
      sectionId: '115',
      age: 2 * day,
      plannedComments: 0,
      post: { templateId: 22 },
      fields: [
        field('ACTIVITY_ID', '8801'),
        content('<p>礼物由员工关怀组统一寄出，有疑问请在评论里留言。</p>'),
      ],
    },
    {
      id: '1015',
      title: '访谈：把一件小事做二十年',
      by: '3010',
      sectionId: '101',
      age: 3 * day,
      plannedComments: 65,
      images: [image('88010151', 'books-4', 1500, 1000), image('88010152', 'desk-7')],
      post: { templateId: 20, contentType: 'INTERVIEW' },
      fields: [
        field('INTERVIEW', {
          articleTitle: '把一件小事做二十年<br>——对话图书管理员韩若谷',
          appBackgroundId: '88010151',
          forewordTitle: '写在前面',
          forewordContent: paragraphs(
            '图书馆三楼靠窗的位置，二十年来换过四次椅子，没有换过管理员。',
          ),
          componentList: [
            { id: '1', componentName: 'H1', componentContent: '一、书和人' },
            { id: '2', componentName: 'H2', componentContent: '问：您还记得第一位借书的同事吗？' },
            {
              id: '3',
              componentName: 'P',
              componentContent: `记得，他借了一本《小镇物理学》，晚了三天才还，夹着一张道歉的纸条${emoji('微笑')}。那张纸条我还留着。`,
            },
            {
              id: '4',
              componentName: 'P',
              componentContent: markImage(image('88010152', 'desk-7')),
            },
            { id: '5', componentName: 'H1', componentContent: '二、时间' },
            { id: '6', componentName: 'H2', componentContent: '问：有没有想过换个工作？' },
            {
              id: '7',
              componentName: 'P',
              componentContent: '想过。后来发现，每天来的人都不一样，其实我一直在换工作。',
            },
          ],
        }),
      ],
    },
    {
      id: '1016',
      title: '基础平台团队内部招聘，五个岗位',
      by: '3008',
      sectionId: '114',
      age: 2 * day,
      plannedComments: 22,
      post: { templateId: 15 },
      fields: [
        field('SECTION_TITLE', '', '内部招聘'),
        field(
          'POSITION_CODE',
          [
            ['前端工程师', 'FE-0312', 3, '基础平台部', '深圳', 16],
            ['测试开发工程师', 'QA-0087', 2, '质量部', '东莞', 15],
            ['数据分析师', 'DA-0145', 1, '经营分析部', '上海', 17],
            ['技术文档工程师（中英文）', 'TW-0021', 1, '体验设计部', '成都', 15],
            ['结构工程师', 'ME-0533', 4, '硬件部', '西安', 18],
          ].map(([jobName, jobCode, peoplesCount, department, address, jobLevel], index) => ({
            jobId: String(index + 1),
            jobName,
            jobCode,
            peoplesCount,
            department,
            address,
            jobLevel,
          })),
          '岗位',
        ),
        field(
          'TEXTAREA',
          '要求：在现岗位满一年，绩效良好。\n流程：投递 → 面谈 → 双方主管确认，全程保密。\n联系人：人才发展部。',
          '说明',
        ),
        field('VALIDITY_PERIOD', date(now, 18), '有效期'),
      ],
    },
    {
      id: '1017',
      title: '转让九成新双人沙发，搬家急出',
      by: '2009',
      sectionId: '106',
      cityCode: '4403',
      age: 8 * hour,
      plannedComments: 14,
      images: sofa,
      post: { templateId: 1 },
      fields: [
        field('SECTION_TITLE', '', '转让'),
        field('PICTURE', sofa.map(markImage).join(''), '图片'),
        field('TEXT', '650 元', '价格'),
        field('RADIO_BUTTON', '九成新', '新旧程度'),
        field('SINGLE_SELECT', '自提', '交易方式'),
        field('CITY_ADDRESS', { cityName: '深圳', cityDetailAddress: '湖畔新城 3 栋' }, '所在地'),
        field('ITEM_DESCRIPTION', '买来一年，坐垫可拆洗，扶手有一处浅划痕。', '物品描述'),
        field('TEXTAREA', '周末两天都可以看。\n需要自己找车，我可以帮忙抬下楼。', '补充说明'),
        field('PROMISE', '本人承诺信息真实，物品来源合法。', '承诺'),
        field('VALIDITY_PERIOD', date(now, 5), '有效期'),
      ],
    },
    {
      id: '1018',
      title: '慢慢走，也会到',
      by: '4020',
      sectionId: '111',
      age: 30 * hour,
      plannedComments: 47,
      images: [image('88010181', 'night-5')],
      post: {
        templateId: 18,
        subTitle: '一个夜班保安的二十四节气',
        byliner: '云边小卖部',
        voiceUrl: '/qzmedia/app/user/v1/attachments/78010203/play',
        highlight: { color: '#c85a1e' },
        postRelatedDings: [
          {
            id: '1015',
            title: '访谈：把一件小事做二十年',
            url: postUrl('1015'),
            viewCount: 3120,
            commentCount: 65,
          },
          {
            id: '1009',
            title: '新员工指南：八件小事，一分半看完',
            url: postUrl('1009'),
            viewCount: 9871,
            commentCount: 128,
          },
        ],
      },
      fields: [
        field('ARTICLE', { summary: '他在东门站了七年，记得每一种天气里人们走路的样子。' }, '导读'),
        content(
          paragraphs(
            '立春那天，他在值班本上写：风向东南，有人穿短袖。',
            '夜里两点的园区，只有自动售货机和他是醒着的。偶尔有加班的人经过，他就把伞架往外推一推。',
            markImage(image('88010181', 'night-5')),
            '“你们走得太快了，”他说，“我在这里看着，谁也没有比谁早到多少。”',
            '冬至的最后一页，他写：今天夜最长，明天就不是了。',
          ),
        ),
      ],
    },
    {
      id: '1019',
      title: '六张照片，同一个星期',
      by: '2014',
      sectionId: '110',
      age: 11 * hour,
      plannedComments: 39,
      images: album,
      post: { templateId: 21, isImagePost: 1 },
      fields: [
        field('PICTURE_DETAIL', [
          {
            imgIds: album.map(({ id }) => id),
            description:
              '周一到周六，每天一张。\n都是上下班路上拍的，#一张照片证明春天#。手机直出 &amp; 没有修图。',
          },
        ]),
      ],
    },
    {
      id: '1020',
      title: '资料下载：班车时刻表、活动方案和园区之声',
      by: '3001',
      sectionId: '103',
      age: 4 * day,
      plannedComments: 16,
      images: [image('88010201', 'bus-2')],
      attachments: [
        attachment('78010201', '园区班车时刻表（春季）.pdf'),
        attachment('78010202', '湖边跑团活动方案.docx'),
        attachment('78010203', '园区之声.mp3'),
        {
          ...attachment(
            '78010204',
            '一个名字特别特别长的文件，用来看看文件名会不会把下载按钮挤出去.pdf',
          ),
          status: 0,
        },
      ],
      post: { isAttachmentPost: 1 },
      fields: [
        content(paragraphs('常用资料放在这里，每个季度更新一次。')),
        files(
          { id: '78010201', type: 'FILE' },
          { id: '78010202', type: 'FILE' },
          { id: '78010203', type: 'FILE' },
          { id: '78010204', type: 'FILE' },
          { id: '88010201', type: 'IMAGE' },
        ),
      ],
    },
    {
      id: '1021',
      title: '链接：春日园区生活周专题',
      by: '3003',
      sectionId: '115',
      age: 5 * day,
      post: { templateId: 14 },
      fields: [
        field('SPECIAL_URL', `${HOME}/h5/index/new.html#/subject?id=6001`),
        content(paragraphs('点开即可查看专题。')),
      ],
    },
    {
      id: '1022',
      title: '收纳盒：行政服务指南合集',
      by: '3001',
      sectionId: '103',
      age: 9 * day,
      post: { templateId: 16 },
      fields: [field('STORE_BOX', '7001')],
    },
    {
      id: '1023',
      title: '今天的云很好看',
      by: '4015',
      sectionId: '110',
      age: 50,
      plannedComments: 7,
      fields: [
        field(
          'TEXTAREA',
          '下午五点半，从 C 座天台往西看。\n\n一朵像鲸鱼，一朵像刚睡醒的猫。\n#今天也要运动# 顺便爬了十二层楼梯。',
        ),
      ],
    },
    {
      id: '1024',
      title: '仅内部可见：下季度班车调整草案',
      by: '3005',
      sectionId: '105',
      age: 2 * day,
      plannedComments: 28,
      attachments: [attachment('78010241', '班车调整草案.pdf')],
      post: { isHide: 1, isSharable: 0 },
      fields: [
        content(
          paragraphs(
            '以下内容仅供内部讨论，请勿外传。',
            '拟增加七号线晚班，并将九号线终点延长到学府路。',
          ),
        ),
        files({ id: '78010241', type: 'FILE' }),
      ],
    },
    {
      id: '1025',
      title: '这篇帖子已经删除',
      by: '4005',
      sectionId: '113',
      age: 3 * day,
      post: { status: 2 },
      fields: [content(paragraphs('看不到这里。'))],
    },
    {
      id: '1026',
      title: '没有权限查看的帖子',
      by: '3006',
      sectionId: '103',
      age: 3 * day,
      refusal: ['55004', '您没有权限查看该内容或内容不存在'],
      fields: [content(paragraphs('看不到这里。'))],
    },
    {
      id: '1027',
      title: '低价代购香烟，加微信详聊',
      by: '4026',
      sectionId: '106',
      age: 25,
      plannedComments: 0,
      images: [image('88010273', 'gadget-4'), pending, rejected],
      videos: [video('98010271', 'day', { status: 0 })],
      attachments: [{ ...attachment('78010271', '价目表.pdf'), status: 0 }],
      post: {
        status: 0,
        matchedWords: ['代购', '香烟'],
        matchedWordsDetail: [
          { word: '代购', label: 'ad' },
          { word: '香烟', label: 'contraband' },
          { word: '微信', label: 'contact' },
          { word: '集会', label: 'politics' },
        ],
      },
      fields: [
        content(
          `${paragraphs('长期代购，香烟、化妆品都有，数量多可以优惠，加微信。', '周末在湖边集会，现场看货。')}${markImage(image('88010273', 'gadget-4'))}${markImage(pending)}${markImage(rejected)}${markVideo('98010271')}`,
        ),
        files({ id: '78010271', type: 'FILE' }),
      ],
    },
    {
      id: '1028',
      title: '三年前的春天，我们搬进了新园区',
      by: '3001',
      sectionId: '103',
      age: 1100 * day,
      lastAnswer: 900 * day,
      plannedComments: 210,
      images: [image('88010281', 'campus-3')],
      post: { delSunsetStatus: 2, expireStatus: 2, allowReply: 0, isLock: 1 },
      fields: [
        content(
          paragraphs(
            '搬家那天下着小雨，纸箱从一楼一直排到湖边。',
            markImage(image('88010281', 'campus-3')),
          ),
        ),
      ],
    },
    {
      id: '1029',
      title: '信息安全月：这篇不能复制，也不能保存图片',
      by: '3007',
      sectionId: '102',
      age: 6 * day,
      plannedComments: 5,
      images: [image('88010291', 'desk-9')],
      attachments: [attachment('78010291', '安全手册.pdf')],
      post: {
        watermark: 1,
        allowDownload: 0,
        isForbidComment: 1,
        allowReply: 0,
        isDisableLike: 1,
        allowLike: 0,
        isSharable: 0,
      },
      fields: [
        content(
          paragraphs(
            '离开工位请锁屏，陌生的二维码不要扫。',
            markImage(image('88010291', 'desk-9')),
          ),
        ),
        files({ id: '78010291', type: 'FILE' }),
      ],
    },
    {
      id: '1030',
      title: '求购二手儿童自行车，六岁骑',
      by: '2001',
      sectionId: '106',
      cityCode: '4403',
      age: 3 * day,
      plannedComments: 8,
      post: { templateId: 6, isFinish: 1 },
      fields: [
        field('SECTION_TITLE', '', '求购'),
        field('TEXT', '300 元以内', '预算'),
        field('CITY', { cityName: '深圳' }, '所在地'),
        field('TEXTAREA', '颜色不限，有辅助轮更好。\n周末可以去取。', '说明'),
        field('VALIDITY_PERIOD', date(now, 9), '有效期'),
      ],
    },
    {
      id: '1031',
      title: '夜奶戒断第七天，终于睡了整觉',
      by: '4012',
      sectionId: '108',
      groupId: '8007',
      age: 20 * hour,
      plannedComments: 33,
      post: { groupInfo: { groupType: 'PRIVATE' }, isHide: 1 },
      fields: [
        content(
          paragraphs(`前三天最难，第四天开始只醒一次。给还在坚持的爸妈们打气${emoji('加油')}`),
        ),
      ],
    },
    {
      id: '1032',
      title: '排版试验：很宽的表格、很长的图和一只会动的猫',
      by: '2012',
      sectionId: '102',
      age: 5 * day,
      plannedComments: 11,
      images: [long, wide, waving],
      fields: [
        content(
          `<table><tbody><tr>${['星期', '早餐', '午餐主菜', '午餐副菜', '汤', '晚餐主菜', '夜宵', '水果', '值班师傅', '评分'].map((name) => `<th style="width:140px">${name}</th>`).join('')}</tr>${['一', '二', '三', '四', '五'].map((name) => `<tr><td>周${name}</td>${['豆浆油条', '番茄牛腩', '清炒时蔬', '冬瓜排骨', '梅菜扣肉', '馄饨', '橙子', '王师傅', '8.5'].map((cell) => `<td>${cell}</td>`).join('')}</tr>`).join('')}</tbody></table>${paragraphs(
            '会动的：',
            markImage(waving),
            '很宽的：',
            markImage(wide),
            '很长的：',
            markImage(long),
            '没有空格的长文字：https://people.qelvor.example/a/very/long/address/that/never/breaks/and/goes/on/and/on/without/end?with=parameters&and=more',
          )}`,
        ),
      ],
    },
    {
      id: '1033',
      title: '换了名字，还是那个爱吃面的人',
      by: '4007',
      sectionId: '104',
      age: 31 * hour,
      plannedComments: 19,
      post: {
        maskStrings: [
          { maskId: '4003', maskName: '半糖去冰' },
          { maskId: '4009', maskName: '会飞的土豆' },
        ],
      },
      fields: [content(paragraphs('三楼面档新出的荞麦面，劲道，不坨。'))],
    },
    {
      id: '1034',
      title: 'A quiet walk around the lake, and what I learnt from it',
      by: '2010',
      sectionId: '110',
      age: 40 * hour,
      plannedComments: 24,
      images: [image('88010341', 'lake-8')],
      fields: [
        content(
          `<h2>Before breakfast</h2>${paragraphs(
            'The lake is four kilometres around. At seven in the morning you meet two runners, one heron and the gardener who knows everybody by name.',
            markImage(image('88010341', 'lake-8')),
            'I used to count the steps. Now I count the things I had not noticed the day before: a bench with a new plank, a nest, somebody’s forgotten umbrella.',
          )}<blockquote>“You are early,” said the gardener. “No,” I said, “I am just slow.”</blockquote>`,
        ),
      ],
    },
    {
      id: '1035',
      title: '刚刚发布，抢沙发啦',
      by: '4025',
      sectionId: '116',
      age: 2,
      lastAnswer: 2,
      plannedComments: 0,
      images: [image('88010351', 'cat-3')],
      fields: [
        content(paragraphs('它今天学会了自己关灯。', markImage(image('88010351', 'cat-3')))),
      ],
    },
    {
      id: '1036',
      title: '从旧网站搬来的帖子',
      by: '2020',
      sectionId: '103',
      age: 400 * day,
      lastAnswer: 380 * day,
      plannedComments: 13,
      images: [image('88010361', 'campus-9', 1600, 900)],
      fields: [
        content(
          `<div style="width:900px;font-family:SimSun;white-space:nowrap"><p style="text-indent:2em;font-size:18px;color:#000000;background-color:#ffffff">这段文字有固定的宽度、黑色的字和白色的底，在深色模式下也要看得清。</p><p style="margin-left:80px"><span style="font-size:12px;color:rgb(51,51,51)">小一号的说明文字，左边空了很多。</span></p><div style="margin-left:60px;padding-left:40px">[img::::88010361:::|style="width:1600px;height:900px;v:1"::]</div><p style="text-align:right"><font color="blue" size="4">行政服务中心</font></p></div>`,
        ),
      ],
    },
    {
      id: '1037',
      title: '组里招一位前端同事',
      by: '2001',
      sectionId: '114',
      age: 3 * day,
      plannedComments: 6,
      post: { templateId: 15 },
      fields: [
        field('SECTION_TITLE', '', '内部招聘'),
        field(
          'POSITION_CODE',
          [
            {
              jobId: '1',
              jobName: '前端工程师',
              jobCode: 'FE-0415',
              peoplesCount: 1,
              department: '体验设计部',
              address: '深圳',
              jobLevel: 15,
            },
          ],
          '岗位',
        ),
        field('TEXTAREA', '我们做园区地图，想找一位喜欢把细节做好的同事。', '说明'),
        field('VALIDITY_PERIOD', date(now, 12), '有效期'),
      ],
    },
    {
      id: '1038',
      title: '我拍的新员工指南，欢迎提意见',
      by: '2001',
      sectionId: '110',
      age: 2 * day,
      plannedComments: 9,
      videos: [video('98010381', 'guide')],
      post: { templateId: 11, contentType: 'VIDEO', isVideoPost: 1 },
      fields: [
        field('VIDEO', { id: '98010381' }),
        field('INTRODUCTION', '剪了三个晚上，字幕还有错别字的话请告诉我。'),
      ],
    },
    ...moreVideos.map(([title, film], index) => ({
      id: String(1051 + index),
      title,
      by: '3010',
      sectionId: '110',
      age: (20 + index * 9) * day,
      plannedComments: 6,
      videos: [video(`9801051${index}`, film)],
      post: { templateId: 11, contentType: 'VIDEO', isVideoPost: 1 as const },
      fields: [field('VIDEO', { id: `9801051${index}` }), field('INTRODUCTION', title)],
    })),
  ]
}
