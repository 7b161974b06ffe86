/**
 * Provides the rows that explain Android permissions, each a tuple whose order of name, meaning
 * and purpose matters. The lists build on each other: basicPermissions ends with the clipboard
 * row, and androidPermissions spreads basicPermissions between its own rows. An edit to a shared
 * row therefore shows in both lists.
 */
export type PermissionRow = [name: string, meaning: string, purpose: string]

export const clipboard: PermissionRow = [
  '剪贴板',
  '读取和写入剪贴板',
  '复制和粘贴文字；禁止将帖子内容复制到应用外',
]

export const basicPermissions: PermissionRow[] = [
  ['WRITE_EXTERNAL_STORAGE', '写入外部存储', '保存图片、下载附件'],
  ['RECORD_AUDIO', '使用麦克风录音', '拍摄视频'],
  ['CAMERA', '使用相机', '拍摄照片和视频'],
  ['SYSTEM_ALERT_WINDOW', '显示悬浮窗', '播放MP3和语音朗读的悬浮播放器'],
  clipboard,
]

const upload = '在帖子和评论中上传媒体文件和附件'

export const androidPermissions: PermissionRow[] = [
  ['READ_EXTERNAL_STORAGE', '读取外部存储', '为头像、反馈、帖子和评论选择图片'],
  ...basicPermissions,
  ['POST_NOTIFICATIONS', '发送通知', '显示升级进度'],
  ['READ_MEDIA_AUDIO', '读取音频文件', upload],
  ['READ_MEDIA_IMAGES', '读取图片文件', upload],
  ['READ_MEDIA_VIDEO', '读取视频文件', upload],
]
