import { watch } from 'vue'
import { host } from '#host'
import { withTimeout } from '../page/withTimeout'
import { withLoadingSign } from '../requests/withLoadingSign'
import { hasLoaded, isKnownGuest, isUserKnown } from '../state/session'
import { getUserInfo } from './user'

const firstResponse = () =>
  new Promise<void>((resolve) => watch(hasLoaded, () => resolve(), { once: true }))

/** Resolves once the service has said who the user is, or after a timeout. */
export async function waitForUser(): Promise<void> {
  if (!isUserKnown()) await (hasLoaded.value ? withTimeout(getUserInfo()) : firstResponse())
}

/**
 * Runs a tap's action that depends on whether the user is signed in. If the user is known, it runs at
 * once: a delay would keep the keyboard closed. Otherwise it waits for the user's record, and runs even
 * if that fails: an unknown user is not treated as a guest.
 */
export async function whenUserKnown(act: () => void): Promise<void> {
  if (!isUserKnown()) await withLoadingSign(waitForUser())
  act()
}

/** For actions that guests can't use: opens the login for them instead. */
export const whenSignedIn = (act: () => void): Promise<void> =>
  whenUserKnown(() => (isKnownGuest.value ? host.goLogin() : act()))
