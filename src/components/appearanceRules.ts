import type { ScrollContainerProps } from './lists/scrollContainerProps'

/** What differs in older versions of the app. The build for them replaces this file. */
export interface AppearanceRules {
  lists: Record<'storebox' | 'messages' | 'space', Partial<ScrollContainerProps>>
  /** While a list loads, a turning ring beside the text replaces the usual loading picture. */
  showsLoadingRing: boolean
  /** The `opacity` of icons also applies in dark mode. */
  fadesDarkIcons: boolean
  /**
   * Dark mode replaces white backgrounds and black text in posts. A colour counts as white or black
   * only if its red, green and blue differ by at most this much.
   */
  greySaturation: number
  /** Width and height in pixels. `reply` is for replies that are shown below their comment. */
  smallEmoji: { reply: number; other: number }
  /**
   * A touch shows that the user is looking at the page. Failed pictures retry `pause` milliseconds
   * later, each at most `most` times. One of them has no limit: its success restarts the others.
   */
  pictureRetries: { most: number; pause: number }
  /** Ids for automated tests: buttons in error messages and at the end of a list. */
  ids: { login: string; retry?: string; retryMore?: string }
  /**
   * Ids for automated tests: buttons that choose the picture of a recommendation. `photo` uploads a
   * new picture, `obtaining` offers those of the recommended post.
   */
  pictureSourceIds?: { photo: string; obtaining: string }
}

export const appearanceRules: AppearanceRules = {
  lists: { storebox: {}, messages: {}, space: {} },
  showsLoadingRing: false,
  fadesDarkIcons: true,
  greySaturation: 100,
  smallEmoji: { reply: 16, other: 18 },
  pictureRetries: { most: 4, pause: 500 },
  ids: { login: 'autotest-login' },
}
