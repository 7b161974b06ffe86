import { samePageCheck } from '../page/samePageCheck'
import type { NavigationOptions } from './types'

/** Opens a page in any host. Invalid URLs and double taps are ignored. */
export async function navigateTo<T = unknown>(options: NavigationOptions): Promise<T | undefined> {
  // The host can make a page in the background open the next one.
  const isStillHere = document.hidden ? () => true : samePageCheck()
  const { openPage } = await import('./openPage')
  return openPage<T>(options, isStillHere)
}
