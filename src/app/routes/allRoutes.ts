/*
 * Joins the tables into one. The `detail404` entries of the index and space tables are left out,
 * so that the one in `detailRoutes` serves them all.
 */
import type { RouteRecordRaw } from 'vue-router'
import { adminRoutes } from './adminRoutes'
import { detailRoutes } from './detailRoutes'
import { indexRoutes } from './indexRoutes'
import { spaceRoutes } from './spaceRoutes'

const withoutNotFound = (routes: RouteRecordRaw[]) =>
  routes.filter(({ name }) => name !== 'detail404')

/**
 * `routes.test.ts` compares the paths in this order with `allRoutePaths`.
 */
export const allRoutes: RouteRecordRaw[] = [
  ...adminRoutes,
  ...withoutNotFound(indexRoutes),
  ...withoutNotFound(spaceRoutes),
  ...detailRoutes,
]
