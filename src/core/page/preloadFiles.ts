declare global {
  interface Window {
    qzFiles?: Map<string, Promise<void>>
  }
}

/** Files that are there or on their way. The entry script begins with those of its route. */
export const files = (window.qzFiles ??= new Map<string, Promise<void>>())

/** Told by its name: the entry script and the program each have this function. */
export const missingFileError = (address: string): Error =>
  Object.assign(new Error(address), { name: 'MissingFile' })

/** Resolves whether a response came, which may still be the wrong one. */
function preload(address: string): Promise<boolean> {
  const link = document.createElement('link')
  const isStyle = address.endsWith('.css')
  // A failed module preload would make the later import fail as well.
  const hasModules = !address.startsWith('http') && link.relList.supports?.('modulepreload')
  link.rel = isStyle || !hasModules ? 'preload' : 'modulepreload'
  link.as = isStyle ? 'style' : 'script'
  // Without it the browser would load the file a second time for the program.
  link.crossOrigin = ''
  link.href = address
  const loaded = new Promise<boolean>((resolve) => {
    link.onload = () => resolve(true)
    link.onerror = () => resolve(false)
  })
  document.head.appendChild(link)
  return loaded
}

async function fetchFile(address: string, cache: RequestCache): Promise<boolean> {
  const answer = await fetch(address, { cache })
  const has = (header: string, text: string) => answer.headers.get(header)?.includes(text)
  // A captive portal answers with a page of its own.
  if (!answer.ok || has('content-type', 'html')) return false
  if (has('cache-control', 'no-store')) {
    // The import would download the file again, but it takes what a link element has loaded.
    void answer.body?.cancel()
    return preload(address)
  }
  await answer.arrayBuffer()
  return true
}

/**
 * Failed files. The cache may hold an incomplete copy or another page in their place: the first retry
 * replaces it, and the value says whether it has.
 */
const isReplaced = new Map<string, boolean>()

async function loadFile(address: string): Promise<void> {
  // A mini-program has its files on the phone, where none gets lost.
  if (!address.startsWith('http')) return void preload(address)
  const state = isReplaced.get(address)
  // In private browsing WebKit keeps nothing that was fetched, only what an element has loaded.
  const isPreloaded = state === undefined && navigator.vendor.startsWith('Apple')
  if (isPreloaded && (await preload(address))) return
  const isLoaded = await fetchFile(address, state === false ? 'reload' : 'default').catch(
    () => false,
  )
  if (!isLoaded) throw missingFileError(address)
  if (state === false) isReplaced.set(address, true)
}

function markFailed(address: string): void {
  files.delete(address)
  if (!isReplaced.has(address)) isReplaced.set(address, false)
}

/** The next `preloadFile` downloads it again, once for all who wait for it. */
export function dropFile(address: string): void {
  if (isReplaced.get(address) !== false) markFailed(address)
}

/** Brings a file into the browser's cache. */
export function preloadFile(address: string): Promise<void> {
  const asked = files.get(address) ?? loadFile(address)
  files.set(address, asked)
  asked.catch(() => markFailed(address))
  return asked
}
