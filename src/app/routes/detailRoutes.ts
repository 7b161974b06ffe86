/*
 * Maps the paths of the post page and its related pages to components that are loaded on demand,
 * with a catch-all route for the rest. `detailStart.ts` repeats the path '/index' in its own
 * checks, so a change of that path must be made there too.
 */
import type { RouteRecordRaw } from 'vue-router'

/** The build parses this table to find the files of each route, so keep the form of the entries. */
export const detailRoutes: RouteRecordRaw[] = [
  { path: '/index', name: 'detail', component: () => import('../../pages/post/PostPage.vue') },
  {
    path: '/floor',
    name: 'floor',
    component: () => import('../../pages/comments/floor/FloorPage.vue'),
  },
  { path: '/guest', name: 'guest', component: () => import('../../pages/outside/GuestPage.vue') },
  {
    path: '/shortVideo',
    name: 'shortVideo',
    component: () => import('../../pages/shortVideo/ShortVideoPage.vue'),
  },
  {
    path: '/comment',
    name: 'comment',
    component: () => import('../../pages/comments/CommentPage.vue'),
  },
  {
    path: '/activityEnrollment',
    name: 'activityEnrollment',
    component: () => import('../../pages/activities/enrollment/EnrollmentPage.vue'),
  },
  {
    path: '/recommend',
    name: 'recommend',
    component: () => import('../../pages/moderation/recommend/RecommendPage.vue'),
  },
  {
    path: '/selectExisting',
    name: 'selectExisting',
    component: () => import('../../pages/moderation/recommend/SelectExistingPage.vue'),
  },
  {
    path: '/deletePage',
    name: 'deletePage',
    component: () => import('../../pages/moderation/deletion/DeletePage.vue'),
  },
  {
    path: '/reportPage',
    name: 'reportPage',
    component: () => import('../../pages/moderation/report/ReportPage.vue'),
  },
  {
    path: '/applyDelPage',
    name: 'applyDelPage',
    component: () => import('../../pages/moderation/applyDeletion/ApplyDelPage.vue'),
  },
  {
    path: '/attachPreview',
    name: 'attachPreview',
    component: () => import('../../pages/attachment/AttachPreviewPage.vue'),
  },
  {
    path: '/imageDetail',
    name: 'imageDetail',
    component: () => import('../../pages/gallery/ImageDetailPage.vue'),
  },
  {
    path: '/h5/newyearblessingform',
    name: 'newYearBlessingForm_h5',
    // The name ends in `_h5`, while the route below has the same path prefix but no such ending.
    // Navigation by name needs the exact spelling.
    component: () => import('../../pages/activities/blessing/form/BlessingFormPage.vue'),
  },
  {
    path: '/h5/userAssociation',
    name: 'userAssociation',
    component: () => import('../../pages/activities/blessing/RecipientSearchPage.vue'),
  },
  {
    path: '/:catchAll(.*)',
    name: 'detail404',
    // The pattern `(.*)` also matches slashes, so it takes any path that no other route matches:
    // in this table, '/hot' ends here. Vue Router ranks it below the specific paths. Keep it as
    // the last entry all the same, because the test of `allRoutePaths` expects it at the end.
    component: () => import('../../pages/outside/NotFoundPage.vue'),
  },
]
