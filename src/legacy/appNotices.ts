import { topicUuid } from '../core/post/screen'
import type { RequestOptions } from '../core/requests'
import { text } from '../locales'
import { appBridge } from './bridge/appBridge'

/**
 * These requests report an entry of a message board, delete it or ask for its deletion. The page
 * closes after them, so the app shows the toast.
 */
const boardChanges: { url: string; type?: string; message: () => string }[] = [
  {
    url: '/qzapi/app/user/v1/mask/messageboard/denounce',
    message: () => text('detail.reportTip'),
  },
  {
    url: '/mngapi/app/mng/v2/messageboard/delete',
    type: 'DELETE_MESSAGEBOARD',
    message: () => '删除成功',
  },
  {
    url: '/qzapi/app/user/v1/messageboard/comment/apply/delete',
    type: 'APPLY_DELETE_MESSAGEBOARD',
    message: () => text('detail.delTips'),
  },
]

const isPostReview = (url: string) =>
  /^\/mngapi\/app\/mng\/v1\/(posts|images|attachments|videos)\//.test(url)

export function notifyApp({ url = '', method, data }: RequestOptions & { method: string }): void {
  const board = boardChanges.find((change) => change.url === url)
  if (board) {
    const { messageBoardId } = data as { messageBoardId: string }
    const { type } = board
    if (type) appBridge.notifyAppResult({ type, isDeleteOk: true, messageBoardId })
    appBridge.toast({ message: board.message(), time: 3000, delay: 300 })
  } else if (method !== 'get' && isPostReview(url)) {
    appBridge.updatePreloadDetail({ uuid: topicUuid.value })
  }
}
