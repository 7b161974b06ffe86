/*
 * Maps the paths of the admin pages to components that are loaded on demand. The queues share
 * `QueuePage.vue` and differ only in the `name` that they pass to it. The table has no catch-all
 * route, so an unknown path such as '/hot' matches nothing.
 */
import type { RouteRecordRaw } from 'vue-router'

/** The build parses this table to find the files of each route, so keep the form of the entries. */
export const adminRoutes: RouteRecordRaw[] = [
  { path: '/home', redirect: { path: '/adminhome' } },
  {
    path: '/adminhome',
    name: 'adminhome',
    // The import stays inside a function, so the file is loaded when the route is first opened.
    // `retryLoading` in `initMain.ts` also relies on this: it calls the function again after a
    // failure.
    component: () => import('../../pages/admin/home/AdminHomePage.vue'),
  },
  {
    path: '/thememng',
    name: 'thememng',
    // By default Vue Router reuses the component when the user goes from one queue to another. The
    // page then gets a new `name` without being set up again.
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'posts' },
  },
  {
    path: '/admindelete',
    name: 'admindelete',
    component: () => import('../../pages/moderation/adminDelete/AdminDeletePage.vue'),
  },
  {
    path: '/replymng',
    name: 'replymng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'comments' },
  },
  {
    path: '/imagemng',
    name: 'imagemng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'images' },
  },
  {
    path: '/imagemngdetail',
    name: 'imagemngdetail',
    // This route passes no props, unlike the queues.
    component: () => import('../../pages/admin/details/AdminImageDetailPage.vue'),
  },
  {
    path: '/attachmng',
    name: 'attachmng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'attachments' },
  },
  {
    path: '/videomng',
    name: 'videomng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'videos' },
  },
  {
    path: '/videodetail',
    name: 'videodetail',
    component: () => import('../../pages/admin/details/VideoDetailPage.vue'),
  },
  {
    path: '/reportmng',
    name: 'reportmng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'reports' },
  },
  {
    path: '/reporthandle',
    name: 'reporthandle',
    component: () => import('../../pages/admin/reports/ReportHandlePage.vue'),
  },
  {
    path: '/bulletmng',
    name: 'bulletmng',
    component: () => import('../../pages/admin/queues/QueuePage.vue'),
    props: { name: 'bullets' },
  },
  {
    path: '/headListSort',
    name: 'headListSort',
    component: () => import('../../pages/admin/headlines/HeadListSortPage.vue'),
  },
]
