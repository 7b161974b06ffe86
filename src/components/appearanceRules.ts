import type { ScrollContainerProps } from './lists/scrollContainerProps'

/** What differs between the app's versions in parts that many pages share. */
export interface AppearanceRules {
  /** Properties of the storage box's list, the message centre's, and all lists of the user's space. */
  lists: Record<'storebox' | 'messages' | 'space', Partial<ScrollContainerProps>>
  /** Lists turn a ring with a dot while they load, beside its text, not the usual picture. */
  turnsRing: boolean
  /** Icons are as transparent on a dark ground as on a light one. */
  fadesDarkIcons: boolean
  /** The most that a colour's channels differ by while it counts as black or white. */
  greySaturation: number
  /** In pixels, in replies and elsewhere. */
  smallEmoji: { reply: number; other: number }
  /** Of a picture that failed; `pause` is the time since the last touch, in milliseconds. */
  pictureRetries: { most: number; pause: number }
  /** By which tests from outside find the buttons of an empty page and of a list's end. */
  ids: { login: string; retry?: string; retryMore?: string }
  /** The same of the sources for a recommendation's picture. */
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
