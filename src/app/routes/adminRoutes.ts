import type { RouteRecordRaw } from 'vue-router'

/** One page a line, in this form: the build reads here which files belong to a route. */
export const adminRoutes: RouteRecordRaw[] = [
  { path: '/home', redirect: { path: '/adminhome' } },
  { path: '/adminhome', name: 'adminhome', component: () => import('../PagePending.vue') },
  { path: '/thememng', name: 'thememng', component: () => import('../PagePending.vue') },
  {
    path: '/admindelete',
    name: 'admindelete',
    component: () => import('../../pages/moderation/adminDelete/AdminDeletePage.vue'),
  },
  { path: '/replymng', name: 'replymng', component: () => import('../PagePending.vue') },
  { path: '/imagemng', name: 'imagemng', component: () => import('../PagePending.vue') },
  {
    path: '/imagemngdetail',
    name: 'imagemngdetail',
    component: () => import('../PagePending.vue'),
  },
  { path: '/attachmng', name: 'attachmng', component: () => import('../PagePending.vue') },
  { path: '/videomng', name: 'videomng', component: () => import('../PagePending.vue') },
  { path: '/videodetail', name: 'videodetail', component: () => import('../PagePending.vue') },
  { path: '/reportmng', name: 'reportmng', component: () => import('../PagePending.vue') },
  { path: '/reporthandle', name: 'reporthandle', component: () => import('../PagePending.vue') },
  { path: '/bulletmng', name: 'bulletmng', component: () => import('../PagePending.vue') },
  { path: '/headListSort', name: 'headListSort', component: () => import('../PagePending.vue') },
]
