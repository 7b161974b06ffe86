import { watch } from 'vue'
import { host } from '#host'
import { withTimeout } from '../page/withTimeout'
import { hasLoaded, isKnownGuest, isUserKnown } from '../state/session'
import { getUserInfo } from './user'

const firstAnswer = () =>
  new Promise<void>((resolve) => watch(hasLoaded, () => resolve(), { once: true }))

/**
 * For taps that ask whether somebody is signed in. They run at once, or the keyboard would not open;
 * only one that comes before the service has told who this is waits for its word, or a user would be
 * taken for a guest. Whoever stays unknown is none: the service will answer what they do.
 */
export async function whenUserKnown(act: () => void): Promise<void> {
  if (!isUserKnown()) await (hasLoaded.value ? withTimeout(getUserInfo()) : firstAnswer())
  act()
}

/** For taps that guests cannot have answered: the sign-in opens instead. */
export const whenSignedIn = (act: () => void): Promise<void> =>
  whenUserKnown(() => (isKnownGuest.value ? host.goLogin() : act()))
