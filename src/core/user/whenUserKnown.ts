import { watch } from 'vue'
import { host } from '#host'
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
 * Runs `act` at once if the user is known, as a delay would keep the keyboard closed. Also runs it
 * if the user's record fails to load: an unknown user is not treated as a guest.
 */
export async function whenUserKnown(act: () => void): Promise<void> {
  if (!isUserKnown()) await withLoadingSign(waitForUser())
  act()
}

export const whenSignedIn = (act: () => void): Promise<void> =>
  whenUserKnown(() => (isKnownGuest.value ? host.goLogin() : act()))
