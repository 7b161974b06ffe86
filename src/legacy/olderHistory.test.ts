/*
 * Checks that marking post 4 as read adds it behind the three stored ids, although the mocked app
 * confirms a write only after 5 seconds.
 */
import { expect, test, vi } from 'vitest'

test('posts stay marked as read even if the app stores the marks slowly', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android ZeforaApp Version:9000002')
  const { appBridge } = await import('./bridge/appBridge')
  let stored: unknown = ['1', '2', '3']
  vi.spyOn(appBridge, 'getStorage').mockImplementation(async () => stored)
  vi.spyOn(appBridge, 'setStorage').mockImplementation(({ data }) => {
    stored = data
    return new Promise((resolve) => setTimeout(resolve, 5000, true))
  })
  const { host } = await import('./standIns/host')
  // `doMock` affects later imports only, so `readPosts` has to be imported after this line.
  vi.doMock('../core/host', () => ({ host }))
  const { addBrowseHistory } = await import('../core/user/readPosts')
  // Loaded before `host` imports it, because fake timers don't wait for imports.
  await import('./olderHistory')
  void addBrowseHistory({ postId: '4' })
  // Leaves ample time for the slow write and whatever follows it.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(stored).toEqual(['1', '2', '3', '4'])
  vi.useRealTimers()
})
