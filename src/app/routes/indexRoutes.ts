/*
 * Maps the paths of the lists, newspapers, videos and search to components that are loaded on
 * demand, with a catch-all route for unknown paths.
 */
import type { RouteRecordRaw } from 'vue-router'

/** The build parses this table to find the files of each route, so keep the form of the entries. */
export const indexRoutes: RouteRecordRaw[] = [
  { path: '/hot', name: 'hot', component: () => import('../../pages/hot/HotPage.vue') },
  {
    path: '/newpaper/dir',
    name: 'dir',
    component: () => import('../../pages/newspaper/NewspaperDirectoryPage.vue'),
  },
  {
    path: '/newpaper/channel',
    name: 'channel',
    // The `periodicals` route redirects here and keeps the query, so '/newpaper/periodicals?id=3'
    // opens this page with the id '3'.
    component: () => import('../../pages/newspaper/NewspaperChannelPage.vue'),
  },
  { path: '/newpaper/periodicals', name: 'periodicals', redirect: { path: '/newpaper/channel' } },
  { path: '/topic', name: 'topic', component: () => import('../../pages/topic/TopicPage.vue') },
  {
    path: '/storebox',
    name: 'storebox',
    component: () => import('../../pages/storebox/StoreboxPage.vue'),
  },
  { path: '/list', name: 'list', component: () => import('../../pages/sections/SectionPage.vue') },
  { path: '/group', name: 'group', component: () => import('../../pages/group/GroupPage.vue') },
  {
    path: '/subject',
    name: 'subject',
    component: () => import('../../pages/subject/SubjectPage.vue'),
  },
  {
    path: '/basicMode',
    name: 'basicMode',
    component: () => import('../../pages/basicMode/BasicModePage.vue'),
  },
  {
    path: '/videoList/home',
    name: 'videoListHome',
    component: () => import('../../pages/videoList/VideoHomePage.vue'),
  },
  {
    path: '/videoList/video/:type?',
    name: 'videoListVideo',
    // The type is optional: '/videoList/video/short' sets it to 'short', and '/videoList/video'
    // opens the same page without one.
    component: () => import('../../pages/videoList/VideoListPage.vue'),
  },
  {
    path: '/globalSearch/:type?',
    name: 'globalSearch',
    // Vue Router ignores case in paths by default, so '/globalsearch' opens this page too.
    component: () => import('../../pages/search/SearchPage.vue'),
  },
  {
    path: '/:catchAll(.*)',
    name: 'detail404',
    // `allRoutes.ts` finds this entry by its name and drops it, so the name must stay the same in
    // both.
    component: () => import('../../pages/outside/NotFoundPage.vue'),
  },
]
