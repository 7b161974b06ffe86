import { samePageCheck } from '../page/samePageCheck'
import type { NavigationOptions } from './types'

/**
 * Opens a page in whatever host this is; malformed addresses and second taps are ignored. How it is
 * done loads behind the first screen, where it is soon wanted.
 */
export async function navigateTo<T = unknown>(options: NavigationOptions): Promise<T | undefined> {
  // A page in the background may be told what to open next.
  const isStillHere = document.hidden ? () => true : samePageCheck()
  const { openPage } = await import('./openPage')
  return openPage<T>(options, isStillHere)
}
