import type { ScrollContainerProps } from './lists/scrollContainerProps'

/** What looks different on the pages for older app versions, whose build replaces this file. */
export interface AppearanceRules {
  lists: Record<'storebox' | 'messages' | 'space', Partial<ScrollContainerProps>>
  /** Lists that load show a turning ring beside the text, instead of the usual picture above it. */
  turnsRing: boolean
  /** The `opacity` of icons also applies in dark mode. */
  fadesDarkIcons: boolean
  /**
   * Dark mode replaces black and white in posts. This is the maximum difference between the red,
   * green and blue of a colour that counts as such.
   */
  greySaturation: number
  /** Sizes in pixels. */
  smallEmoji: { reply: number; other: number }
  /** A touch retries failed pictures `pause` milliseconds later, at most `most` times each. */
  pictureRetries: { most: number; pause: number }
  /** Ids for automated tests: buttons on empty pages and at the end of a list. */
  ids: { login: string; retry?: string; retryMore?: string }
  /** Ids for automated tests: buttons that choose the picture of a recommendation. */
  pictureSourceIds?: { photo: string; obtaining: string }
}

export const appearanceRules: AppearanceRules = {
  lists: { storebox: {}, messages: {}, space: {} },
  turnsRing: false,
  fadesDarkIcons: true,
  greySaturation: 100,
  smallEmoji: { reply: 16, other: 18 },
  pictureRetries: { most: 4, pause: 500 },
  ids: { login: 'autotest-login' },
}
