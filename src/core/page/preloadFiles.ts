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

/** All that can be done for a file that can't be fetched. */
function nameEarly(address: string): void {
  const link = document.createElement('link')
  const isStyle = address.endsWith('.css')
  const hasModules = link.relList.supports?.('modulepreload')
  link.rel = isStyle || !hasModules ? 'preload' : 'modulepreload'
  link.as = isStyle ? 'style' : 'script'
  // Without it the browser would load the file a second time for the program.
  link.crossOrigin = ''
  link.href = address
  document.head.appendChild(link)
}

async function fetchFile(address: string): Promise<void> {
  // A mini-program has its files on the phone, where none gets lost.
  if (!address.startsWith('http')) return nameEarly(address)
  try {
    const answer = await fetch(address)
    await answer.arrayBuffer()
    if (answer.ok) return
  } catch {}
  throw missingFileError(address)
}

/** Brings a file into the browser's cache; one that was lost is asked for anew the next time. */
export function preloadFile(address: string): Promise<void> {
  const asked = files.get(address) ?? fetchFile(address)
  files.set(address, asked)
  asked.catch(() => files.delete(address))
  return asked
}
