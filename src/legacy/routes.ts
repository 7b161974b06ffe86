import type { RouteRecordRaw } from 'vue-router'
import { detailRoutes } from '../app/routes/detailRoutes'
import { spaceRoutes } from '../app/routes/spaceRoutes'

/** Before the pages of the current build, since its table ends with one that fits any address. */
export const legacyDetailRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'default', redirect: '/index' },
  { path: '/list', name: 'list', component: () => import('../pages/storebox/StoreboxPage.vue') },
  ...detailRoutes,
]

/** The app shows masks itself. */
const maskPlace = { render: () => 'mask' }

export const legacySpaceRoutes: RouteRecordRaw[] = [
  { path: '/mask', name: 'mask', component: maskPlace },
  ...spaceRoutes.filter(({ name }) => ['user', 'setting', 'detail404'].includes(String(name))),
]
