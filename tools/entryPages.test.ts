/*
 * Checks that `readRoutes` skips redirects, and rejects a table that it can read only in part.
 */
import { expect, test } from 'vitest'
import { readRoutes } from './entryPages'

const route = "{ path: '/index', name: 'detail', component: () => import('./PostPage.vue') },"

test('readRoutes returns the lazy routes of a table, and throws if it cannot read one', () => {
  expect(readRoutes(`${route}\n{ path: '/list', redirect: '/index' }`)).toEqual([
    ['/index', './PostPage.vue'],
  ])
  // The braces of `meta` stop the pattern between path and import, so one of two imports matches.
  const withMeta = "{ path: '/a', meta: { top: 1 }, component: () => import('./APage.vue') }"
  expect(() => readRoutes(route + withMeta)).toThrow('1 of 2 routes')
})
