import type { ScrollContainerProps } from './lists/scrollContainerProps'

/** Differences in appearance between the current and the older pages. */
export interface AppearanceRules {
  lists: Record<'storebox' | 'messages' | 'space', Partial<ScrollContainerProps>>
  /** Lists that load show a turning ring beside the text, instead of the usual picture above it. */
  turnsRing: boolean
  /** The `opacity` of icons also applies in dark mode. */
  fadesDarkIcons: boolean
  /** Maximum difference between the RGB values of a colour that counts as black or white. */
  greySaturation: number
  /** Sizes in pixels. */
  smallEmoji: { reply: number; other: number }
  /** A touch retries failed pictures `pause` milliseconds later, at most `most` times each. */
  pictureRetries: { most: number; pause: number }
  /** Automation ids of the buttons on empty pages and at the end of a list. */
  ids: { login: string; retry?: string; retryMore?: string }
  /** Automation ids of the buttons that choose a picture for a recommendation. */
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
