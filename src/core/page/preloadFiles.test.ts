/*
 * Checks with a stubbed `fetch` that an HTML response is rejected, that the retry bypasses the
 * cache, and that later downloads use it again.
 */
import { expect, test, vi } from 'vitest'
import { forgetFailedFile, preloadFile } from './preloadFiles'

const file = 'https://people.example/assets/a.js'

test('after a wrong copy of a file in the cache, only the next download bypasses the cache', async () => {
  // With an Apple vendor the first attempt would use a link element instead of `fetch`.
  vi.spyOn(navigator, 'vendor', 'get').mockReturnValue('Google Inc.')
  // A function, because the body of a response can be read only once.
  const script = () => new Response('1', { headers: { 'content-type': 'text/javascript' } })
  const page = new Response('<html>', { headers: { 'content-type': 'text/html' } })
  const send = vi
    .fn()
    .mockResolvedValueOnce(page)
    .mockImplementation(async () => script())
  vi.stubGlobal('fetch', send)
  await expect(preloadFile(file)).rejects.toThrow(file)
  await preloadFile(file)
  forgetFailedFile(file)
  await preloadFile(file)
  expect(send.mock.calls.map(([, { cache }]) => cache)).toEqual(['default', 'reload', 'default'])
})
