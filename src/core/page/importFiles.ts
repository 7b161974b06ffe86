import { dropFile, missingFileError, preloadFile } from './preloadFiles'

/** Named by the entry page: without them nothing would run here, and that page looks after them. */
const named = new Set(
  Array.from(
    document.querySelectorAll('script[src], link[rel=modulepreload], link[rel=stylesheet]'),
    (element) => (element as HTMLScriptElement).src || (element as HTMLLinkElement).href,
  ),
)

const sheets = new Map<string, HTMLLinkElement>()

/** Each has its place from the first moment on: what stands further down wins over it. */
function placeOf(address: string): HTMLLinkElement {
  const known = sheets.get(address)
  if (known) return known
  const sheet = document.createElement('link')
  sheet.rel = 'stylesheet'
  sheet.crossOrigin = ''
  if (navigator.vendor.startsWith('Apple')) {
    // WebKit applies no new sheet while another one for the screen is on its way, and where it keeps
    // no files it loads each of them once more. Elsewhere such a sheet would wait for pictures.
    sheet.media = 'print'
    sheet.addEventListener('load', () => (sheet.media = 'all'), { once: true })
  }
  document.head.appendChild(sheet)
  sheets.set(address, sheet)
  return sheet
}

async function applySheet(address: string): Promise<void> {
  const sheet = placeOf(address)
  if (sheet.sheet && sheet.media !== 'print') return
  await preloadFile(address)
  await new Promise((resolve, reject) => {
    sheet.addEventListener('load', resolve)
    sheet.addEventListener('error', () => {
      sheet.removeAttribute('href')
      dropFile(address)
      reject(missingFileError(address))
    })
    if (!sheet.href) sheet.href = address
  })
}

/**
 * The build calls this for each `import()`. Most engines never ask again for a module that they lost
 * once, and WebKit applies no new style sheet while another one is on its way. So all files are
 * fetched first, and used once they lie in the browser's cache.
 */
export async function __vitePreload<T>(
  load: () => Promise<T>,
  names: string[] = [],
  importer?: string,
): Promise<T> {
  const addresses = names
    .map((name) => new URL(name, importer).href)
    .filter((address) => !named.has(address))
  const bringAll = () =>
    Promise.all(addresses.map((file) => (file.endsWith('.css') ? applySheet : preloadFile)(file)))
  try {
    await bringAll()
    return await load().catch(async () => {
      // The cache may hold incomplete files, or none. If this fails as well, only a reload can help.
      addresses.forEach(dropFile)
      await bringAll()
      return load()
    })
  } catch (error) {
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload: error }))
    throw error
  }
}

/** The same where only a part of the module is used. */
export const __vitePreloadThunk = async <T>(
  load: () => Promise<() => T>,
  names: string[],
  importer: string,
): Promise<T> => (await __vitePreload(load, names, importer))()
