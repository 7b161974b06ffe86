/** Posts with fixed ids, one of each kind, for the sandbox's home page and for tests. */
export interface SamplePost {
  /**
   * Appears in request paths such as `posts/1001`, and begins the ids of a post's comments: those
   * of 1003 run from 10030001 to 10031000, which is the post id followed by four digits.
   */
  id: string
  name: string
  note: string
  /**
   * Matches an id in `sampleUsers`, but is typed as a plain string, so the compiler does not
   * notice a misspelt one.
   */
  user?: string
}

/**
 * `services.test.ts` names two of these ids directly: it likes and comments on 1001, and expects
 * exactly 1000 comments in 1003, among them 10030500. Keep both ids and that number when changing
 * the list.
 */
export const samplePosts: SamplePost[] = [
  { id: '1001', name: '长文', note: '标题、表格、代码、引用、图片、表情、提及' },
  { id: '1002', name: '恶意内容', note: '脚本、引号、残缺标签、实体，应当只显示为文字' },
  { id: '1003', name: '一千条评论', note: '评论编号 10030001 到 10031000' },
  { id: '1004', name: '热闹的评论', note: '置顶、折叠、楼中楼、图片、附件和视频评论' },
  { id: '1005', name: '单选投票', note: '进行中' },
  { id: '1006', name: '图片与声音投票', note: '多选，三个题目' },
  { id: '1007', name: '已结束的投票', note: '只看结果' },
  { id: '1008', name: '视频帖', note: 'MP4，有弹幕' },
  { id: '1009', name: '长视频', note: 'HLS，两种清晰度，1 分 28 秒' },
  { id: '1010', name: '竖屏短视频', note: '14 秒' },
  { id: '1011', name: '正文里的两个视频', note: '不能同时播放' },
  { id: '1012', name: '活动报名', note: '各种报名项' },
  { id: '1013', name: '已结束的活动', note: '名额已满' },
  { id: '1014', name: '祝福活动', note: '整页活动' },
  { id: '1015', name: '高端访谈', note: '封面、前言、分节' },
  { id: '1016', name: '内部招聘', note: '五个岗位' },
  { id: '1017', name: '行政之窗：转让', note: '图片轮播、表单、承诺、剩余天数' },
  { id: '1018', name: '文章与背景音乐', note: '有导读和副标题' },
  { id: '1019', name: '图片帖', note: '六张图片和一段说明' },
  { id: '1020', name: '附件', note: 'PDF、文档、声音、图片' },
  { id: '1021', name: '链接帖', note: '桌面端跳转' },
  { id: '1022', name: '收纳帖', note: '打开一个收纳盒' },
  { id: '1023', name: '纯文本', note: '换行和话题' },
  { id: '1024', name: '仅内部可见', note: '游客看不到' },
  { id: '1025', name: '已删除', note: '状态 69005' },
  { id: '1026', name: '无权限', note: '状态 55004' },
  { id: '1027', name: '待审核', note: '敏感词、待审核图片', user: 'moderator' },
  { id: '1028', name: '已归档', note: '已结束，不可收藏' },
  { id: '1029', name: '受保护', note: '水印、禁止评论、禁止点赞' },
  { id: '1030', name: '自己的行政帖', note: '默认用户发布，可顶起、结束' },
  { id: '1031', name: '私密圈子里的帖子', note: '不可转移版块' },
  { id: '1032', name: '宽表格、长图、动图', note: '排版极端情况' },
  { id: '1033', name: '关联昵称', note: '作者用过的其他昵称' },
  { id: '1034', name: 'English post', note: '英文长文' },
  { id: '1035', name: '还没有评论', note: '空列表' },
  { id: '1036', name: '旧格式正文', note: '固定宽度、内联颜色和字体' },
  { id: '1037', name: '自己的招聘帖', note: '默认用户发布，可结束招聘' },
  { id: '1038', name: '自己的视频帖', note: '默认用户发布，可申请删除' },
]

/** Users to sign in as: the cookie `sandbox_user` contains the id. */
export interface SampleUser {
  id: string
  name: string
}

/**
 * The tests send `staff` and `org` as cookie values, for example `sandbox_user=staff`, and post
 * 1027 refers to `moderator`. An id that changes here has to change there too, because nothing but
 * the equal text connects them.
 */
export const sampleUsers: SampleUser[] = [
  { id: 'staff', name: '林晓舟（员工 / Staff）' },
  { id: 'guest', name: '游客 / Guest' },
  { id: 'moderator', name: '周以宁（版主 / Moderator）' },
  { id: 'org', name: '行政服务中心（组织 / Organisation）' },
  { id: 'banned', name: '冯时雨（即将禁言 / Soon banned）' },
]
