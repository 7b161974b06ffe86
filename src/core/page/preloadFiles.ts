declare global {
  interface Window {
    qzFiles?: Map<string, Promise<void>>
  }
}

/** Finished and pending downloads by URL. A script in the HTML page starts the first ones. */
export const files = (window.qzFiles ??= new Map<string, Promise<void>>())

/**
 * Callers recognize the error by its `name`. `instanceof` would fail for a class defined here, as
 * the HTML page has its own copy of this code.
 */
export const missingFileError = (address: string): Error =>
  Object.assign(new Error(address), { name: 'MissingFile' })

/** False: the download failed. True: a file arrived, maybe the login page of a public Wi-Fi. */
function preload(address: string): Promise<boolean> {
  const link = document.createElement('link')
  const isStyle = address.endsWith('.css')
  // Most browsers never retry a module whose preload has failed. So use module preloads only for
  // files on the phone, which need no retries.
  const hasModules = !address.startsWith('http') && link.relList.supports?.('modulepreload')
  link.rel = isStyle || !hasModules ? 'preload' : 'modulepreload'
  link.as = isStyle ? 'style' : 'script'
  // Without this the browser would download the file again for the import.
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
  const response = await fetch(address, { cache })
  const has = (header: string, text: string) => response.headers.get(header)?.includes(text)
  // Public Wi-Fi may respond with its own login page.
  if (!response.ok || has('content-type', 'html')) return false
  if (has('cache-control', 'no-store')) {
    // The import would download the file again, but it can use what a link element has loaded.
    void response.body?.cancel()
    return preload(address)
  }
  await response.arrayBuffer()
  return true
}

/**
 * Files that have failed. The cache may contain an incomplete copy or an HTML page instead, so
 * retries bypass it until one succeeds. The value is then true.
 */
const isReplaced = new Map<string, boolean>()

async function loadFile(address: string): Promise<void> {
  // A URL without `http` names a file that is stored on the phone. Such files need no retries.
  if (!address.startsWith('http')) return void preload(address)
  const state = isReplaced.get(address)
  // In private browsing WebKit caches only files that an element has loaded, none from `fetch`.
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

/**
 * Makes the next `preloadFile` download the file again. Does nothing while a retry is pending, as
 * several callers may report the same failure.
 */
export function forgetFailedFile(address: string): void {
  if (isReplaced.get(address) !== false) markFailed(address)
}

export function preloadFile(address: string): Promise<void> {
  const download = files.get(address) ?? loadFile(address)
  files.set(address, download)
  download.catch(() => markFailed(address))
  return download
}
