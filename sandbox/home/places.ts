/** A page listed on the sandbox's home page. `{post}` in its path stands for a sample id. */
export interface Place {
  /**
   * Chinese heading of the entry. Unlike a group, a place has no English one.
   */
  title: string
  /**
   * Route and query within the group's page, with sample ids left as names in braces, such as
   * `{post}` or `{section}`. Each name must be a key of `ids` in the samples to get a value. The
   * group's `package` decides how the path is read: `/h5/userAssociation?addressType=0` looks like
   * a URL, but is a route because its group has the package `detail`.
   */
  path: string
  /**
   * Short Chinese hint about the content. Entries made by `place` without a note have an empty
   * string here, not undefined.
   */
  note?: string
  /** True if some functions of the page only work in an app on the phone, not in a browser. */
  needsHost?: boolean
  /** The user to sign in as. If missing, it is the one chosen on the home page. */
  user?: string
}

/**
 * Places that share one page folder. Since `package` applies to the whole group, a route of
 * another folder needs a group of its own.
 */
export interface PlaceGroup {
  /**
   * Chinese heading of the group.
   */
  title: string
  /**
   * The same heading for readers of English, and the only English text that an entry's group
   * offers.
   */
  english: string
  /** Folder below `/h5/` whose page has these routes. If empty, the paths are URLs themselves. */
  package: string
  /**
   * Kept in the order written below; neither helper sorts or filters.
   */
  places: Place[]
}

/**
 * Fills in the optional fields by position, so `needsHost` can only be given after a note.
 * `place('收藏', '/user?module=collect')` results in an empty note, `needsHost: false` and no
 * `user`, which leaves the choice of user to the home page.
 */
const place = (title: string, path: string, note = '', needsHost = false): Place => ({
  title,
  path,
  note,
  needsHost,
})

/**
 * Returns copies with the user set, replacing one that a place already had. It can wrap a whole
 * list, as for the moderation group, or be spread into a longer list for a few entries, as among
 * the pages around a post.
 */
const forModerators = (places: Place[]): Place[] =>
  places.map((place) => ({ ...place, user: 'moderator' }))

/**
 * For a group with a package, the path is what follows `#` in the page's address: `/hot` in the
 * group `index` belongs to `/h5/index/new.html#/hot`. A new placeholder in a path also needs an id
 * in the samples.
 */
export const placeGroups: PlaceGroup[] = [
  {
    title: '首页与列表',
    english: 'Feeds and search',
    package: 'index',
    places: [
      place('热榜', '/hot', '最热、评论、推荐'),
      place('版块', '/list?id={section}', '一个版块的帖子'),
      place('圈子', '/group?id={circle}', '成员、分类、发帖'),
      place('专题', '/subject?id={subject}', '精选帖子合集'),
      place('话题', '/topic?name={topic}', '# 话题 #'),
      place('收纳盒', '/storebox?boxid={storebox}', '收藏的帖子夹'),
      place('报刊', '/newpaper/channel?pageType=1', '全部文章与往期'),
      place('报刊目录', '/newpaper/dir?periodicalId={periodical}&pageType=1', '一期的目录'),
      place('视频首页', '/videoList/home', '推荐、专题、短视频'),
      place('视频列表', '/videoList/video', '一个分类的视频'),
      place('全局搜索', '/globalSearch', '帖子、用户、话题'),
      place('基本模式', '/basicMode', '只读的首页'),
    ],
  },
  {
    title: '帖子周边',
    english: 'Around a post',
    package: 'detail',
    places: [
      place('帖子评论', '/comment?uuid={post}', '只有评论区'),
      place('楼层回复', '/floor?commentId={comment}&uuid={post}', '一条评论的全部回复'),
      place('短视频评论', '/shortVideo?uuid={post}', '盖在视频上的评论'),
      place('图集图片', '/imageDetail?uuid={imagePost}', '图片与标签'),
      place('附件预览', '/attachPreview?attach={attachment}', '文档在线预览'),
      place('活动报名', '/index?uuid={activityPost}', '从帖子打开报名表'),
      place('举报', '/reportPage?uuid={post}', '选择原因'),
      place('申请删除', '/applyDelPage?uuid={post}', '作者申请'),
      ...forModerators([
        place(
          '删除内容',
          '/deletePage?deleteContentType=commonDeleteType&uuid={post}',
          '版主删除并说明原因',
        ),
        place('推荐到头条', '/recommend?uuid={post}', '版主推荐'),
        place('选择已有图片', '/selectExisting?link={postLink}', '推荐时的封面'),
      ]),
      place('新年祝福', '/h5/newyearblessingform?id={blessing}&status=2', '礼物申请表'),
      place('选择收件人', '/h5/userAssociation?addressType=0', '祝福表的人员搜索'),
      place('访客页', '/guest?url={postLink}', '带访客去 App 或帖子'),
      place('不存在的页面', '/nothing-here', '404'),
    ],
  },
  {
    title: '个人空间',
    english: 'Personal space',
    package: 'space',
    places: [
      place('发帖', '/post', '文字、投票、视频、服务', true),
      place('我的空间', '/user?module=home', '入口与统计'),
      place('消息', '/user?module=message', '互动、系统、订阅'),
      place('收藏', '/user?module=collect'),
      place('关注', '/user?module=follow'),
      place('我的帖子', '/user?module=post'),
      place('我的评论', '/user?module=reply'),
      place('浏览历史', '/user?module=history'),
      place('草稿箱', '/user?module=draft'),
      place('昵称管理', '/user?module=maskmng'),
      place('添加昵称', '/user?module=addmask'),
      place('我的特权', '/user?module=privilege'),
      place('意见反馈', '/user?module=feedback'),
      place('别人的空间', '/mask?maskId={mask}', '帖子、评论、留言板', true),
      place('留言回复', '/leavingMessage?parentCommentId={messageEntry}'),
      place('设置', '/setting', '深色、字号、模式、关于'),
      place('社区规则', '/rule'),
      place('隐私声明', '/privacy'),
    ],
  },
  {
    title: '版主后台',
    english: 'Moderation',
    package: 'admin',
    places: forModerators([
      place('待办首页', '/adminhome', '各队列的数量'),
      place('帖子审核', '/thememng'),
      place('评论审核', '/replymng'),
      place('图片审核', '/imagemng'),
      place('图片审核详情', '/imagemngdetail?auditId={auditImage}&sectionId={section}&status=0'),
      place('附件审核', '/attachmng'),
      place('视频审核', '/videomng'),
      place('视频审核详情', '/videodetail?id={auditVideo}&activeBarIndex=0'),
      place('弹幕审核', '/bulletmng'),
      place('举报列表', '/reportmng'),
      place('处理举报', '/reporthandle'),
      place('删除', '/admindelete'),
      place('头条排序', '/headListSort'),
    ]),
  },
  {
    title: '配套页面',
    english: 'Companion pages, opened by the host',
    package: '',
    places: [
      place('安全浏览器', '/sandbox/companions/browser', '分享、收藏、看图、水印'),
      place('文档预览', '/tq_config/tq_edm_file_preview.html', '文档服务的预览'),
      place('图片文档', '/tq_config/tq_edm_file_preview.html?type=image', '缩放、双击、拖动'),
      place('视频文档', '/tq_config/tq_edm_file_preview.html?type=video', '不支持，交回宿主'),
      place(
        '手机里的图片',
        '/doc/image.html?filePath=/sdcard/Pictures&fileName=photo-2&suffix=jpg',
        '本地文件',
      ),
      place('加载中', '/doc/loading.html', '中文或英文'),
    ],
  },
]
