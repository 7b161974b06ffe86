/*
 * Maps the name of a user page module to its component. The dynamic imports load a module's code
 * only on demand, and `userModules` is spread last, so its entries win over equal names here.
 */
import type { Component } from 'vue'
import { lazyModules } from '../../components/pageState/lazyModules'
import { userModules } from '../masks'
import { NotFoundPage } from '../outside'

const modules = lazyModules({
  home: () => import('./home/HomeModule.vue'),
  message: () => import('./messages/MessagesModule.vue'),
  collect: () => import('./collect/FavouritesModule.vue'),
  follow: () => import('./follow/FollowsModule.vue'),
  post: () => import('./posts/MyPostsModule.vue'),
  reply: () => import('./comments/MyCommentsModule.vue'),
  history: () => import('./records/HistoryModule.vue'),
  draft: () => import('./records/DraftsModule.vue'),
  feedback: () => import('./feedback/FeedbackModule.vue'),
  ...userModules,
})

/**
 * Only `undefined` means the home module; a name without an entry shows `NotFoundPage`.
 */
export const moduleOf = (name: unknown): Component =>
  modules.get(name === undefined ? 'home' : name) ?? NotFoundPage
