/**
 * Copies session and local storage from the window that opened this one. It listens before it
 * reports that it is ready, so the answer cannot be missed, and stops after the first valid answer
 * or after 3000 ms.
 */
const TIMEOUT = 3000

type Entries = Record<string, string> | undefined

function fill(store: Storage, entries: Entries): void {
  // `setItem` throws when the storage is full. Entries written before that stay.
  try {
    for (const key of Object.keys(entries ?? {})) store.setItem(key, entries![key])
  } catch (error) {
    console.error(error)
  }
}

export function copyStorageFromOpener(): void {
  const { opener } = window
  if (!opener) return
  const onMessage = ({ source, origin, data }: MessageEvent) => {
    // Other windows can post messages too, and the entries overwrite existing keys.
    if (source !== opener || origin !== window.location.origin) return
    if (data?.type !== 'qzlocalStorage') return
    fill(window.sessionStorage, data.data?.sessionStorage)
    fill(window.localStorage, data.data?.localStorage)
    stop()
  }
  const stop = () => window.removeEventListener('message', onMessage)
  window.addEventListener('message', onMessage)
  window.setTimeout(stop, TIMEOUT)
  // Any origin may receive this message, as it contains no data.
  opener.postMessage({ type: 'qzlocalStorageReady' }, '*')
}
