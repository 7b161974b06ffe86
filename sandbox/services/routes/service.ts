/*
 * Bundles smaller services of the sandbox: AI summaries and votes on them, configuration, emojis,
 * community rules, complaints, video bullets, redirects and monitoring. Many handlers return fixed
 * data. Those that remember something use two places: world.deeds for what a user did, such as
 * voting or reading the rules, and world.shelf for feedback, reports and the bullets of each
 * video. The two barrage routes share one list per video, so a sent bullet goes out live and is
 * also found by later reads.
 */
import type {
  AiSummaryData,
  AppConfig,
  BarrageReply,
  Bullet,
  FeedbackRequest,
  Id,
  TrackerloadReply,
} from '../../../src/core/records'
import { type Call, get, post, put, type Route, ServiceError } from '../call'
import { pictureUrl } from '../data/addresses'
import { emojis } from '../data/emojis'
import { image, markImage } from '../data/media'
import { LIVE_BULLETS, sendLiveBullet } from '../liveBullets'
import { seeded } from '../random'
import { openPost } from './posts'

/**
 * Used twice by the rules route, as a marker inside the content and in imageList, so both refer to
 * the same picture.
 */
const rulesPicture = image('88800001', 'poster-3', 900, 450)

const reasons = ['广告或垃圾信息', '人身攻击', '泄露隐私', '内容不实', '与版块无关']

/**
 * Texts are put together from the post itself, so they follow its title, first sentence and
 * comment count. The keys match the kinds in aiRoutes, which selects by them.
 */
const summaries = {
  post: (call: Call) => {
    const { post, summary } = openPost(call, call.at.postId)
    // The characters #, < and > are removed from the title because it is placed inside Markdown
    // text. The first bullet is the summary up to its first full stop, exclamation or question
    // mark, or all of it if there is none.
    return `**一句话**：${post.title.replace(/[#<>]/g, '')}\n\n- ${summary.split(/[。！？]/)[0]}。\n- 作者给出了自己的经验和建议。\n- 适合刚好遇到同样问题的同事阅读。`
  },
  comment: (call: Call) => {
    const { post } = openPost(call, call.at.postId)
    return `共有 ${post.commentCount} 条讨论。\n\n1. **多数人赞同**作者的看法，并补充了自己的例子；\n2. 少数同事有不同体验，希望先试行；\n3. 还有人关心时间和价格。`
  },
}

/**
 * These numbers are stored as the vote and returned as status, where 0 means no vote.
 */
const votes = { like: 1, dislike: 2 } as const

/**
 * Makes three routes per kind: one to read the summary and one each to like and dislike it.
 */
const aiRoutes = (['post', 'comment'] as const).flatMap((kind): Route[] => {
  const path = `/qzai/app/v1/user/${kind}/summary/:postId` as const
  // The kind is part of the key, so votes on a post's summary and on its comments' summary don't
  // overwrite each other.
  const key = (call: Call) => `${kind}${call.at.postId}`
  return [
    get(path, (call): AiSummaryData => {
      const status = call.world.deeds(call.user).summaries.get(key(call)) ?? 0
      const { post } = openPost(call, call.at.postId)
      // A summary needs a user with a userId and enough comments: 5 for the post, 30 for the
      // discussion. Otherwise the text is empty and summaryStatus is 0, but the vote counts are
      // still sent.
      const isShown = call.user.userId !== '' && post.commentCount >= (kind === 'comment' ? 30 : 5)
      return {
        summary: isShown ? summaries[kind](call) : '',
        status,
        summaryStatus: isShown ? 1 : 0,
        likeCount: 12 + (status === 1 ? 1 : 0),
        dislikeCount: 1 + (status === 2 ? 1 : 0),
      }
    }),
    ...(['like', 'dislike'] as const).map((vote) =>
      put(`${path}/${vote}/:value`, (call) => {
        const given = call.world.deeds(call.member()).summaries
        // One value per key means that a dislike replaces an earlier like, so a user can't hold
        // both. A value other than 1 withdraws the vote.
        if (call.at.value === '1') given.set(key(call), votes[vote])
        else given.delete(key(call))
        return null
      }),
    ),
  ]
})

const bulletTexts = [
  '来了来了',
  '这个角度好看',
  '哈哈哈哈',
  '班车也出镜了',
  '师傅辛苦了',
  '想去食堂了',
  '前方高能',
  '看到我工位了',
  '音乐是什么？',
  '打卡',
]

/**
 * Creates 60 bullets on first use, from a generator seeded with the video's id. The caller gets
 * the shelved array itself, which the send route appends to. isSelf is only a default here, as it
 * depends on who is asking.
 */
const bulletsOf = (call: Call, videoId: Id): Bullet[] =>
  call.world.shelf(`bullets${videoId}`, () => {
    const random = seeded(`bullets${videoId}`)
    return Array.from({ length: 60 }, (_, index) => ({
      id: `${videoId}${String(index).padStart(4, '0')}`,
      content: random.pick(bulletTexts),
      isSelf: '0' as const,
      publishMaskId: random.pick(call.world.people).maskId,
      videoSec: random.between(0, 26),
    }))
  })

/**
 * Builds the Response itself, with its own headers, and so replaces the usual wrapping.
 * collectorUrl uses the host of the request without a scheme, so it follows whatever host and port
 * the sandbox is reached by.
 */
const trackerload = ({ request }: Call): Response =>
  new Response(
    JSON.stringify({
      appId: 'sandbox',
      collectorUrl: `${new URL(request.url).host}/xqa/p`,
      collectorFilters: ['/xqa/p'],
      enable: true,
      intervalUpload: 5000,
    } satisfies TrackerloadReply),
    {
      headers: {
        'Content-Type': 'application/json',
        'x-other': 'sandbox',
        'Access-Control-Allow-Origin': '*',
      },
    },
  )

/**
 * Several paths often share one handler here, built by mapping over a list of paths. The emoji
 * list returns all emojis when no packageId is given.
 */
export const serviceRoutes: Route[] = [
  ...aiRoutes,
  get('/qzai/app/user/v1/ai/configs', () => ({
    aiPostSummaryDefaultStyle: 0,
    aiCommentSummaryDefaultStyle: 1,
  })),
  get(
    '/qzapi/app/user/v1/configuration',
    (): AppConfig => ({ commonConfig: { defaultLanguage: 'zh_CN' } }),
  ),
  get('/qzapi/app/user/v1/global/configuration', () => ({ titleMaxLength: 60 })),
  get('/qzapi/app/user/v1/birthday/switch/config', () => null),
  get('/qzapi/app/user/v1/emoji/packages', () => [
    { packageId: '1', type: '1' },
    { packageId: '2', type: '2' },
  ]),
  get('/qzapi/app/user/v1/emoji/list', ({ query }) =>
    query.packageId ? emojis.filter(({ type }) => type === query.packageId) : emojis,
  ),

  get('/qzapi/app/user/v1/regulation', () => ({
    content: `<h3>社区公约</h3><p>一、真诚友善，不攻击他人。</p>${markImage(rulesPicture)}<p>二、不泄露公司和个人的秘密。</p><p>三、不发布广告。违反公约的内容会被隐藏，情节严重的将被禁言。</p>`,
    imageList: [rulesPicture],
  })),
  put('/qzapi/app/user/v1/regulation/read', (call) => {
    // Recorded for the member, not for the world, so each user has to read the rules separately.
    call.world.deeds(call.member()).hasReadRules = true
    return null
  }),
  get('/qzapi/app/user/v1/privacy', () => ({
    content:
      '<h3>隐私声明</h3><p>社区只保存运行所需的信息。您可以随时在个人空间查看和删除自己发布的内容。</p>',
  })),
  post<FeedbackRequest>('/qzapi/app/user/v1/feedback', (call) => {
    call.world.shelf<FeedbackRequest[]>('feedback', () => []).push(call.body)
    return true
  }),

  get('/qzapi/app/user/v1/denounces/options', () =>
    reasons.map((name, index) => ({ optionId: String(index + 1), name })),
  ),
  ...[
    '/qzapi/app/user/v1/post/denounce',
    '/qzapi/app/user/v1/comment/denounce',
    '/qzapi/app/user/v1/reply/denounce',
    '/qzapi/app/user/v1/barrage/denounce',
    '/qzapi/app/user/v1/mask/messageboard/denounce',
    '/qzapi/app/user/v1/post/apply/delete',
    '/qzapi/app/user/v1/post/comment/apply/delete',
    '/qzapi/app/user/v1/post/comment/reply/apply/delete',
    '/qzapi/app/user/v1/messageboard/comment/apply/delete',
  ].map((path) =>
    post(path, (call) => {
      // Each member has a separate set, so two people can report the same thing.
      const reported = call.world.shelf(`reports${call.member().key}`, () => new Set<string>())
      // A report is identified by its path and whole body. Changing the reason makes it a new
      // report, while sending the same one again ends in the error below.
      const report = path + JSON.stringify(call.body)
      if (reported.has(report)) throw new ServiceError('55070', '您已经提交过了')
      reported.add(report)
      return null
    }),
  ),

  get('/qzapi/app/user/v1/video/barrage', (call): BarrageReply => {
    const { videoId, startSecond } = call.query
    const bullets = bulletsOf(call, videoId)
    const barrages: BarrageReply['barrages'] = {}
    // Groups bullets by second under keys such as t12. If startSecond isn't a number, the
    // comparison is false and no bullet is skipped.
    for (const bullet of bullets) {
      if (bullet.videoSec < Number(startSecond)) continue
      // Worked out for each request on a copy, because the stored bullets are shared by all
      // viewers.
      const isSelf = call.user.maskIds.includes(bullet.publishMaskId) ? '1' : '0'
      ;(barrages[`t${bullet.videoSec}`] ??= []).push({ ...bullet, isSelf })
    }
    // barrageTotal counts all bullets of the video, including those before startSecond that were
    // left out.
    return { socketUrl: LIVE_BULLETS, barrageTotal: bullets.length, barrages, config: '{}' }
  }),
  post<{ videoId: Id; content: string; maskId: Id; second: number }>(
    '/qzapi/app/user/v2/barrage/send',
    (call) => {
      call.member()
      const { videoId, content, maskId, second } = call.body
      // The second is rounded down, so 12.7 is filed under t12 like the generated bullets, which
      // the reading route groups by whole seconds.
      const bullet: Bullet = {
        id: call.world.nextId(),
        content,
        isSelf: '0',
        publishMaskId: maskId,
        videoSec: Math.floor(second),
      }
      // Storing it makes the bullet part of later reads; the live message below serves viewers who
      // have already loaded the list.
      bulletsOf(call, videoId).push(bullet)
      sendLiveBullet(call.request, videoId, bullet)
      return null
    },
  ),
  put('/qzapi/user/v1/videos/:videoId/checkpc', () => null),
  put('/qzapi/app/user/v1/gallery/images/:imageId/download/count', () => null),

  get('/qzapi/app/v1/content/redirect/url', ({ query }) => ({
    redirectUrl:
      query.resourceType === 'MESSAGE_BOARD'
        ? `/h5/space/new.html#/mask?maskId=${encodeURIComponent(query.resourceId)}`
        : `/h5/detail/new.html#/index?uuid=${encodeURIComponent(query.resourceId)}`,
  })),
  post('/qzrecommend/app/user/v1/recommend/link/check', () => ({
    contentImages: [1, 2, 3].map((index) => ({
      id: `8880001${index}`,
      url: pictureUrl(`campus-${index}`, 900, 600),
      width: 900,
      height: 600,
    })),
    coverImages: [],
  })),

  // Unlike the others, the monitoring service doesn't wrap its responses in `status` and `data`.
  ...[
    '/xqa/open/trackerload',
    '/xqa/api/trackerload',
    '/vaprel/mag/ProxyForText/xqa_trackload/trackerload',
  ].map((path) => get(path, trackerload)),
  ...['/xqa/p', '/vaprel/mag/ProxyForText/xqa_p', '/vaprel/mag/ProxyForText/xqa_p/xqa/p'].map(
    (path) =>
      post(path, () => new Response('ok', { headers: { 'Access-Control-Allow-Origin': '*' } })),
  ),
]
