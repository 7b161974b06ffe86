import { expect, test, vi } from 'vitest'
import { host } from '#host'
import { networkAvailable } from '../state/network'
import { showResponseError } from './failureToasts'

const offline = '网络连接断开，请检查网络'

test.each([
  { name: 'a refusal', online: true, status: '47000', message: '没有权限', told: ['没有权限'] },
  {
    name: 'a refusal while offline',
    online: false,
    status: '47000',
    message: 'x',
    told: [offline],
  },
  // The host notices a lost network later than the request does.
  { name: 'a request that never got there', online: true, status: '6604029', told: [offline] },
  { name: 'silence', online: true, status: '', told: [] },
])('$name is told', ({ online, status, message, told }) => {
  const toast = vi.spyOn(host, 'showToastMessage').mockImplementation(() => {})
  networkAvailable.value = online
  showResponseError({ status, message })
  expect(toast.mock.calls.map(([{ message }]) => message)).toEqual(told)
  toast.mockRestore()
})
