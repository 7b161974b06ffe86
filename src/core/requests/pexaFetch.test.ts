/*
 * Tests requests through the whole chain from `getRequest` and `postRequest` to the `fetch` of a
 * simulated native app. They cover the gateway's address, the status derived from different kinds
 * of rejection, and a native app that never responds.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isGuest } from '../state/session'
import { getRequest, postRequest } from './index'

/**
 * Must run before the imports: `sendRequest` chooses between the native app and the browser as
 * soon as it is loaded.
 */
const fetch = vi.hoisted(() => {
  const fetch = vi.fn()
  Object.assign(window, { ZQ: { openWebview() {}, fetch, log() {} } })
  return fetch
})

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
})

test('requests go through the gateway, with another path for guests', async () => {
  fetch.mockResolvedValue({ data: { status: '0' }, header: {}, text: () => '' })
  const options = { url: '/qzapi/a', params: { q: 'x&y' }, data: { b: 1 } }
  expect(await postRequest(options)).toEqual({ status: '0' })
  // The first request was sent as a guest, which is the initial state here.
  isGuest.value = false
  await postRequest(options)
  const host = 'https://gateway.qelvor.example/vaprel/pgat'
  // The "&" is encoded twice: first to "%26" as part of the query, then to "%2526" for the
  // gateway.
  expect(fetch.mock.calls.map(([url]) => url)).toEqual([
    `${host}/FreeProxyForText/qzapi/a?q=x%2526y`,
    `${host}/ProxyForText/qzapi/a?q=x%2526y`,
  ])
  expect(fetch.mock.calls[0][1]).toMatchObject({ method: 'post', timeout: 15000, body: '{"b":1}' })
})

test.each([
  { failure: { errorCode: '1000' }, status: '55000' },
  { failure: { errorCode: 6604029, errorMessage: 'timeout' }, status: '6604029' },
  { failure: '{"status":"69005","message":"m"}', status: '69005' },
  { failure: 'Bad gateway', status: '' },
  { failure: undefined, status: '' },
])(
  'if the native app rejects a request with $failure, its status is "$status"',
  async ({ failure, status }) => {
    // Rejects every call, as `getRequest` may send the request a second time.
    fetch.mockRejectedValue(failure)
    expect(await getRequest({ url: '/qzapi/a' })).toMatchObject({ status })
  },
)

test('a request ends with a timeout if the native app never responds', async () => {
  vi.useFakeTimers()
  fetch.mockReturnValue(new Promise(() => {}))
  const answer = getRequest({ url: '/qzapi/a', config: { timeout: 1000 } })
  // 1000 ms of timeout plus the 3000 ms that `pexaFetch` grants the native app.
  await vi.advanceTimersByTimeAsync(4000)
  expect(await answer).toMatchObject({ status: '6604029', errorMessage: 'timeout' })
  vi.useRealTimers()
})
