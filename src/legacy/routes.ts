import type { RouteRecordRaw } from 'vue-router'
import { detailRoutes } from '../app/routes/detailRoutes'
import { spaceRoutes } from '../app/routes/spaceRoutes'

export const legacyDetailRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'default', redirect: '/index' },
  { path: '/index', name: 'detail', component: () => import('./post/OlderPostPage.vue') },
  { path: '/list', name: 'list', component: () => import('../pages/storebox/StoreboxPage.vue') },
  {
    path: '/shortVideo',
    name: 'shortVideo',
    component: () => import('./OlderShortVideoPage.vue'),
  },
  { path: '/guest', name: 'guest', component: () => import('./OlderGuestPage.vue') },
  { path: '/editImage', name: 'editImage', component: () => import('./crop/EditImagePage.vue') },
  // Without the newer pages of the same names: the router keeps only the last route of a name.
  ...detailRoutes.filter(({ name }) => !['detail', 'guest', 'shortVideo'].includes(String(name))),
]

/** A placeholder, because the app shows the profiles of users in native pages. */
const maskPlace = { render: () => 'mask' }

export const legacySpaceRoutes: RouteRecordRaw[] = [
  { path: '/mask', name: 'mask', component: maskPlace },
  { path: '/user', name: 'user', component: () => import('./user/OlderUserPage.vue') },
  {
    path: '/setting',
    name: 'setting',
    component: () => import('./user/OlderSettingPage.vue'),
  },
  ...spaceRoutes.filter(({ name }) => name === 'detail404'),
]
