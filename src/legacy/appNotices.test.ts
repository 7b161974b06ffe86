/*
 * Checks which requests make `notifyApp` send a message to the app, and with which content. The
 * bridge methods are replaced by spies, so nothing leaves the test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { topicUuid } from '../core/post/screen'
import { notifyApp } from './appNotices'
import { appBridge } from './bridge/appBridge'

const notifyAppResult = vi.spyOn(appBridge, 'notifyAppResult').mockResolvedValue(true)
const updatePreloadDetail = vi.spyOn(appBridge, 'updatePreloadDetail').mockResolvedValue(true)
vi.spyOn(appBridge, 'toast').mockResolvedValue(true)

beforeEach(() => {
  topicUuid.value = '1001'
})
// Clears the recorded calls only. Otherwise a call from one test would break the exact comparison
// in the next.
afterEach(() => {
  vi.clearAllMocks()
})

// The third address belongs to a review path, so only its method `get` prevents the update. The
// fourth has `post/` instead of `posts/` and does not match.
test.each([
  { method: 'put', url: '/mngapi/app/mng/v1/posts/1001/audit/approve', updates: true },
  { method: 'post', url: '/mngapi/app/mng/v1/images/5/delete', updates: true },
  { method: 'get', url: '/mngapi/app/mng/v1/posts/transfer/sections/1001', updates: false },
  { method: 'post', url: '/mngapi/app/mng/v1/post/1001/patrol', updates: false },
  { method: 'put', url: '/qzapi/app/user/v1/post/like', updates: false },
])(
  '$method $url makes the app update its copy of the post: $updates',
  ({ updates, ...request }) => {
    notifyApp(request)
    expect(updatePreloadDetail.mock.calls).toEqual(updates ? [[{ uuid: '1001' }]] : [])
  },
)

test('the app is notified of a deleted message board entry', () => {
  const data = { messageBoardId: '9', reasonIdList: [] }
  notifyApp({ method: 'post', url: '/mngapi/app/mng/v2/messageboard/delete', data })
  const result = { type: 'DELETE_MESSAGEBOARD', isDeleteOk: true, messageBoardId: '9' }
  expect(notifyAppResult.mock.calls).toEqual([[result]])
})
