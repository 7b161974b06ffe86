import { ref, watch } from 'vue'

/** Everybody counts as a guest until the user information says otherwise. */
export const isGuest = ref<boolean | 1>(1)
export const hasLoaded = ref(false)

/**
 * For taps that ask whether somebody is signed in. They run at once, or the keyboard would not open;
 * only one that comes before the user information waits for it, or a user would be taken for a guest.
 * That request ends in any case, by its time-out at the latest.
 */
export function whenUserKnown(act: () => void): void {
  if (hasLoaded.value) act()
  else watch(hasLoaded, () => act(), { once: true })
}
