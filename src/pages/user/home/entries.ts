/*
 * Lists the entries of the grid on the user's home page and opens them. Guests get the settings
 * alone, users a longer list that also contains them. An entry names only what differs from the
 * defaults, which openEntry fills in when it navigates.
 */
import { type NavigationOptions, navigateTo } from '../../../core/navigation'
import { text } from '../../../locales'

export interface HomeGridEntry {
  name: string
  icon: string
  /** URL parameter `module` of the page that the entry opens. */
  module?: string
  /** Route of that page. Default: "/user". */
  router?: string
  /**
   * If missing, openEntry uses 'space'.
   */
  package?: NavigationOptions['packageName']
  showDot?: boolean
}

/**
 * A function, so that the translated name is looked up at each call and not once when the module
 * loads. The lists that contain it are functions for the same reason.
 */
const settings = (): HomeGridEntry => ({
  name: text('space.settings'),
  icon: 'home-settinglight',
  module: 'home',
  router: '/setting',
  showDot: true,
})

export const coreEntries: HomeGridEntry[] = [
  { name: '消息', icon: 'home-message', module: 'message', showDot: true },
  { name: '帖子', icon: 'home-post', module: 'post', showDot: true },
  { name: '评论', icon: 'home-reply', module: 'reply', showDot: true },
  { name: '关注', icon: 'home-follow', module: 'follow', showDot: true },
]

export const guestEntries = () => [settings()]

export const userEntries = (): HomeGridEntry[] => [
  { name: '我的昵称', icon: 'home-mask', module: 'maskmng' },
  { name: '我的权益', icon: 'home-privilege', module: 'privilege' },
  { name: '浏览历史', icon: 'home-browse', module: 'history' },
  { name: '草稿箱', icon: 'home-draft', module: 'draft' },
  { name: '我的收藏', icon: 'home-collect', module: 'collect' },
  { name: '意见反馈', icon: 'home-feedback', module: 'feedback' },
  settings(),
  { name: '管理员功能', icon: 'home-admin', router: '/adminhome', package: 'admin' },
]

export const moreEntries: HomeGridEntry[] = [
  {
    name: '我的捐款',
    icon: 'home-donations',
    router: '/donation/mydonation',
    package: 'donation',
  },
  { name: '勋章馆', icon: 'home-medal', module: 'settings' },
]

/**
 * An entry with just the module 'draft' opens "/user" in the package 'space' with module=draft.
 * The admin entry brings its own route and package, and its module is undefined.
 */
export const openEntry = ({ package: packageName = 'space', router, module }: HomeGridEntry) =>
  navigateTo({ packageName, url: router || '/user', query: { module } })
