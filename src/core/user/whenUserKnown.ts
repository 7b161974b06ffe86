import { watch } from 'vue'
import { host } from '#host'
import { samePageCheck } from '../page/samePageCheck'
import { untilVisible } from '../page/visibility'
import { withTimeout } from '../page/withTimeout'
import { withLoadingSign } from '../requests/withLoadingSign'
import { hasLoaded, isKnownGuest, isUserKnown } from '../state/session'
import { getUserInfo } from './user'

const firstResponse = () =>
  new Promise<void>((resolve) => watch(hasLoaded, () => resolve(), { once: true }))

export async function waitForUser(): Promise<void> {
  if (!isUserKnown()) await (hasLoaded.value ? withTimeout(getUserInfo()) : firstResponse())
}

/**
 * Runs `act` at once if the user's record has loaded, as phones open the keyboard only directly
 * after a tap. Otherwise waits for the record. If that fails to load, runs `act` all the same: the
 * user may be signed in. If another app or page covers this one by then, waits until the user
 * returns. Does nothing if the user has opened another page in this document.
 */
export async function whenUserKnown(act: () => void): Promise<void> {
  if (!isUserKnown()) {
    const isSamePage = samePageCheck()
    await withLoadingSign(waitForUser(), isSamePage)
    await untilVisible()
    if (!isSamePage()) return
  }
  act()
}

export const whenSignedIn = (act: () => void): Promise<void> =>
  whenUserKnown(() => (isKnownGuest.value ? host.goLogin() : act()))
