/*
 * Checks which toast `showResponseError` shows for a failed request: the service's message, the
 * offline message or none. Each case sets `networkAvailable` itself, so none depends on the case
 * before it.
 */
import { expect, test, vi } from 'vitest'
import { host } from '#host'
import { networkAvailable } from '../state/network'
import { showResponseError } from './failureToasts'

const offline = '网络连接断开，请检查网络'

test.each([
  {
    name: 'a rejected request',
    online: true,
    status: '47000',
    message: '没有权限',
    toasts: ['没有权限'],
  },
  {
    name: 'a rejected request while offline',
    online: false,
    status: '47000',
    message: 'x',
    toasts: [offline],
  },
  // `networkAvailable` is still true: the native app reports a missing network only later.
  { name: 'a request without a network', online: true, status: '6604029', toasts: [offline] },
  { name: 'a request without a response', online: true, status: '', toasts: [] },
])('the toasts after $name are $toasts', ({ online, status, message, toasts }) => {
  // The mock records the calls without showing anything. It is restored below, so that calls don't
  // add up across cases.
  const toast = vi.spyOn(host, 'showToastMessage').mockImplementation(() => {})
  networkAvailable.value = online
  showResponseError({ status, message })
  expect(toast.mock.calls.map(([{ message }]) => message)).toEqual(toasts)
  toast.mockRestore()
})
