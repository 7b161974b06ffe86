import type { RouteRecordRaw } from 'vue-router'
import { adminRoutes } from './adminRoutes'
import { detailRoutes } from './detailRoutes'
import { indexRoutes } from './indexRoutes'
import { spaceRoutes } from './spaceRoutes'

const pagesOf = (routes: RouteRecordRaw[]) => routes.filter(({ name }) => name !== 'detail404')

/** The whole program, with the one not-found page at its end. */
export const allRoutes: RouteRecordRaw[] = [
  ...adminRoutes,
  ...pagesOf(indexRoutes),
  ...pagesOf(spaceRoutes),
  ...detailRoutes,
]
