/*
 * Checks `pcAddress` against a table of package, phone address and expected PC address. The rows
 * cover renamed routes, changed folders, pages that stay on the phone site, and `qelvorPeople`,
 * whose phone pages all lie under `/h5/index/`.
 */
import { expect, test } from 'vitest'
import { pcAddress } from './pcRedirect'

const at = 'https://people.qelvor.example'
test.each([
  ['index', '/h5/index/new.html#/storebox?boxid=1', '/next/index/#/list?boxid=1'],
  [
    'index',
    '/h5/index/new.html#/newpaper/channel?tab=pre',
    '/next/plus/#/newpaper/periodicals?tab=pre',
  ],
  ['index', '/h5/index/new.html#/subject?id=1', '/next/topic/#/subject?id=1'],
  ['index', '/h5/index/new.html#/hot', undefined],
  ['detail', '/h5/detail/new.html#/index?uuid=1', '/next/detail/#/index?uuid=1'],
  ['space', '/h5/space/new.html#/user?module=reply', '/next/space/#/user?module=home&tab=comment'],
  ['space', '/h5/space/new.html#/user?module=privilege', undefined],
  ['space', '/h5/space/new.html#/post', '/next/plus/#/post'],
  ['qelvorPeople', '/h5/index/new.html#/index?uuid=1', '/next/detail/#/index?uuid=1'],
  ['qelvorPeople', '/h5/index/new.html#/list?id=1', '/next/index/#/list?id=1'],
])('on a desktop, the package %s redirects %s to %s', (packageName, phone, pc) => {
  // A row with `undefined` expects no redirect, so `&&` keeps it from becoming the origin followed
  // by "undefined".
  expect(pcAddress(at + phone, packageName)).toBe(pc && at + pc)
})
