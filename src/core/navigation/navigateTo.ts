import { samePageCheck } from '../page/samePageCheck'
import type { NavigationOptions } from './types'

/** Opens a page, in browsers and in native apps. Ignores invalid URLs and double taps. */
export async function navigateTo<T = unknown>(options: NavigationOptions): Promise<T | undefined> {
  // A page that an app loads in advance is hidden, but may redirect. `samePageCheck` would stop it.
  const isStillHere = document.hidden ? () => true : samePageCheck()
  const { openPage } = await import('./openPage')
  return openPage<T>(options, isStillHere)
}
