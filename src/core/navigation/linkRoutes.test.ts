/*
 * Checks which links the English site shows itself, with the package name mocked accordingly.
 */
import { expect, test, vi } from 'vitest'
import { isServedHere, resolveLinkRoute } from './linkRoutes'

vi.mock('../env', async (load) => ({ ...(await load<object>()), PACKAGENAME: 'qelvorPeople' }))

// The second link is recognized by its English host. The third resolves to a Chinese package, but
// is relative and so has this window's host.
test.each([
  { link: 'https://people.qelvor.example/h5/index/#/group?id=7', opens: 'the Chinese site' },
  { link: 'https://people-en.qelvor.example/h5/index/#/group?id=7', opens: 'this site' },
  { link: '/qzapi/user/v1/topics/redirect?name=rain', opens: 'this site' },
])('on the English site, the link $link opens $opens', ({ link, opens }) => {
  expect(isServedHere(resolveLinkRoute(link)!, link)).toBe(opens === 'this site')
})
