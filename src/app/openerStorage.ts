const PATIENCE = 3000

type Entries = Record<string, string> | undefined

function fill(store: Storage, entries: Entries): void {
  try {
    for (const key of Object.keys(entries ?? {})) store.setItem(key, entries![key])
  } catch (error) {
    console.error(error)
  }
}

/** A page of ours that opened this one in a new window may hand over what it has stored. */
export function copyStorageFromOpener(): void {
  const { opener } = window
  if (!opener) return
  const take = ({ source, origin, data }: MessageEvent) => {
    if (source !== opener || origin !== window.location.origin) return
    if (data?.type !== 'qzlocalStorage') return
    fill(window.sessionStorage, data.data?.sessionStorage)
    fill(window.localStorage, data.data?.localStorage)
    stop()
  }
  const stop = () => window.removeEventListener('message', take)
  window.addEventListener('message', take)
  window.setTimeout(stop, PATIENCE)
  // To whoever it is: the notice carries nothing.
  opener.postMessage({ type: 'qzlocalStorageReady' }, '*')
}
