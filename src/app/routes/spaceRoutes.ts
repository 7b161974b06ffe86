import type { RouteRecordRaw } from 'vue-router'

/** One page a line, in this form: the build reads here which files belong to a route. */
export const spaceRoutes: RouteRecordRaw[] = [
  {
    path: '/post',
    name: 'post',
    component: () => import('../../pages/composer/ComposerPage.vue'),
  },
  { path: '/mask', name: 'mask', component: () => import('../PagePending.vue') },
  {
    path: '/leavingMessage',
    name: 'leavingMessage',
    component: () => import('../PagePending.vue'),
  },
  { path: '/privacy', name: 'privacy', component: () => import('../PagePending.vue') },
  { path: '/rule', name: 'rule', component: () => import('../PagePending.vue') },
  { path: '/setting', name: 'setting', component: () => import('../PagePending.vue') },
  { path: '/user', name: 'user', component: () => import('../../pages/user/UserPage.vue') },
  {
    path: '/:catchAll(.*)',
    name: 'detail404',
    component: () => import('../../pages/start/NotFoundPage.vue'),
  },
]
