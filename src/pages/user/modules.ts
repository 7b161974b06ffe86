import { type Component, defineAsyncComponent, h } from 'vue'
import ErrorView from '../../components/pageState/ErrorView.vue'
import { userModules } from '../masks'
import { NotFoundPage } from '../start'

/** What the address calls a module, and the component that it opens. */
const loaders = {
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
}

const errorComponent = () => h(ErrorView, { permission: 'netWorkError' })

const components = new Map<unknown, Component>(
  Object.entries(loaders).map(([name, loader]) => [
    name,
    defineAsyncComponent({ loader: loader as () => Promise<Component>, errorComponent }),
  ]),
)

/** No name means the home; an empty or unknown one leads nowhere. */
export const moduleOf = (name: unknown): Component =>
  components.get(name === undefined ? 'home' : name) ?? NotFoundPage
