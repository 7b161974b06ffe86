import { afterEach, expect, test, vi } from 'vitest'
import { observeEntries } from './entries'
import { FlushTrigger, startHeartbeatTimer } from './heartbeat'
import { sortedIndexBy } from './lists'
import { encodeBase64, sha1 } from './text'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test.each([
  { text: '', base64: '', digest: 'da39a3ee5e6b4b0d3255bfef95601890afd80709' },
  { text: 'abc', base64: 'YWJj', digest: 'a9993e364706816aba3e25717850c26c9cd0d89d' },
  { text: '帖子', base64: '5biW5a2Q', digest: '3488c545644e7f8909df014034329a392cb60f1c' },
  {
    text: 'a'.repeat(119),
    base64: `${'YWFh'.repeat(39)}YWE=`,
    digest: 'ee971065aaa017e0632a8ca6c77bb3bf8b1dfc56',
  },
])('$text is encoded as Base64 and hashed as SHA-1', ({ text, base64, digest }) => {
  expect(sha1(text)).toBe(digest)
  expect(encodeBase64(text)).toBe(base64)
  vi.stubGlobal('btoa', undefined)
  expect(encodeBase64(text)).toBe(base64)
})

test.each([
  { last: true, position: 3 },
  { last: false, position: 1 },
])('sortedIndexBy returns $position for equal keys if last is $last', ({ last, position }) => {
  expect(sortedIndexBy([1, 2, 2, 3], 2, (key) => key, last)).toBe(position)
})

test('the threshold timer restarts after each heartbeat, and a stopped timer never calls back', () => {
  vi.useFakeTimers()
  const calls: string[] = []
  const began = Date.now()
  const stop = startHeartbeatTimer({
    heartbeatTime: 2500,
    thresholdTime: 1000,
    excuteCbBeforeUnload: true,
    callback(trigger) {
      calls.push(`${trigger} ${Date.now() - began}`)
      return trigger === FlushTrigger.HEARTBEAT
    },
  })
  vi.advanceTimersByTime(3600)
  window.dispatchEvent(new Event('beforeunload'))
  const wanted = ['threshold 1000', 'threshold 2000', 'heartbeat 2500', 'threshold 3500']
  expect(calls).toEqual([...wanted, 'heartbeat 3600'])
  stop()
  vi.advanceTimersByTime(9000)
  window.dispatchEvent(new Event('beforeunload'))
  expect(calls).toHaveLength(5)
})

test('the log prints only in debug mode', async () => {
  const print = vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.resetModules()
  const { sdkLog } = await import('./log')
  sdkLog.warn('x')
  expect(print).not.toHaveBeenCalled()
  localStorage.setItem('_oxm_log_level_', 'debug')
  sdkLog.warn('x')
  expect(print).toHaveBeenCalledWith('[from OXM]', 'x')
  localStorage.clear()
})

test.each([
  { types: ['resource'], refuses: 'type', observed: { entryTypes: ['resource'] } },
  { types: ['resource'], refuses: '', observed: { type: 'resource', buffered: true, more: 1 } },
  { types: [], refuses: '', observed: undefined },
])('a browser that supports $types is observed with $observed', ({ types, refuses, observed }) => {
  let got: object | undefined
  class Observer {
    static supportedEntryTypes = types
    observe(options: object) {
      if (refuses in options) throw new TypeError('entryTypes is required')
      got = options
    }
  }
  vi.stubGlobal('PerformanceObserver', Observer)
  expect(Boolean(observeEntries('resource', () => {}, { more: 1 }))).toBe(Boolean(observed))
  expect(got).toEqual(observed)
})
