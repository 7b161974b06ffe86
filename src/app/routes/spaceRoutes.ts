/*
 * Maps the paths of these pages to their components. Each component is a dynamic import that
 * vue-router calls when the route is first opened, so the code of a page loads only then.
 */
import type { RouteRecordRaw } from 'vue-router'

/** The build parses this table to find the files of each route, so keep the form of the entries. */
export const spaceRoutes: RouteRecordRaw[] = [
  {
    path: '/post',
    name: 'post',
    component: () => import('../../pages/composer/ComposerPage.vue'),
  },
  {
    path: '/mask',
    name: 'mask',
    component: () => import('../../pages/masks/space/MaskPage.vue'),
  },
  {
    path: '/leavingMessage',
    name: 'leavingMessage',
    component: () => import('../../pages/masks/board/LeavingMessagePage.vue'),
  },
  {
    path: '/privacy',
    name: 'privacy',
    component: () => import('../../pages/settings/statements/PrivacyPage.vue'),
  },
  {
    path: '/rule',
    name: 'rule',
    component: () => import('../../pages/settings/statements/RulePage.vue'),
  },
  {
    path: '/setting',
    name: 'setting',
    component: () => import('../../pages/settings/SettingPage.vue'),
  },
  { path: '/user', name: 'user', component: () => import('../../pages/user/UserPage.vue') },
  {
    path: '/:catchAll(.*)',
    name: 'detail404',
    // Catches the paths that no other route matches: `.*` also accepts slashes, and vue-router
    // ranks this pattern below the fixed paths.
    component: () => import('../../pages/outside/NotFoundPage.vue'),
  },
]
