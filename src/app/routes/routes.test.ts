/*
 * Checks the route tables without loading a page: the first test compares the list of paths with
 * `allRoutePaths`, the second opens sample paths in a router that keeps its history in memory.
 */
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { allRoutePaths } from '../../core/navigation/routePaths'
import { adminRoutes } from './adminRoutes'
import { allRoutes } from './allRoutes'
import { detailRoutes } from './detailRoutes'
import { indexRoutes } from './indexRoutes'
import { spaceRoutes } from './spaceRoutes'

test('`allRoutePaths` contains every route', () => {
  const paths = allRoutes.map(({ path }) => path)
  // `toEqual` compares the order too, so a new route must have the same position in both lists.
  // The catch-all path is added here, at the end.
  expect([...allRoutePaths, '/:catchAll(.*)']).toEqual(paths)
})

const tables = { adminRoutes, detailRoutes, indexRoutes, spaceRoutes, allRoutes }
test.each([
  { table: 'detailRoutes', path: '/index?uuid=7', name: 'detail' },
  { table: 'detailRoutes', path: '/hot', name: 'detail404' },
  { table: 'indexRoutes', path: '/globalsearch?keyword=x', name: 'globalSearch' },
  { table: 'indexRoutes', path: '/videoList/video/short', name: 'videoListVideo' },
  { table: 'indexRoutes', path: '/newpaper/periodicals?id=3', name: 'channel', query: { id: '3' } },
  { table: 'spaceRoutes', path: '/user?module=post', name: 'user' },
  { table: 'adminRoutes', path: '/home', name: 'adminhome' },
  { table: 'adminRoutes', path: '/hot', name: undefined },
  { table: 'allRoutes', path: '/post', name: 'post' },
] as const)('$path opens the page $name in $table', async ({ table, path, name, ...rest }) => {
  // An empty component replaces the lazy import, so only the matching is tested. Redirects have no
  // component and stay as they are.
  const routes = tables[table].map((route) =>
    'component' in route ? { ...route, component: { render: () => null } } : route,
  )
  const router = createRouter({ history: createMemoryHistory(), routes: routes as never })
  await router.push(path)
  // After a redirect this is the target: '/home' gives `adminhome`. Without a match the name is
  // undefined.
  const { name: openedName, query } = router.currentRoute.value
  expect(openedName).toBe(name)
  if ('query' in rest) expect(query).toEqual(rest.query)
})
