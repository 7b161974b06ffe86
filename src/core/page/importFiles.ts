import { forgetFailedFile, missingFileError, preloadFile } from './preloadFiles'

/** URLs of the files that the HTML page itself loads and retries. They are skipped here. */
const entryPageFiles = new Set(
  Array.from(
    document.querySelectorAll('script[src], link[rel=modulepreload], link[rel=stylesheet]'),
    (element) => (element as HTMLScriptElement).src || (element as HTMLLinkElement).href,
  ),
)

const sheets = new Map<string, HTMLLinkElement>()

/** Adds the element before its file loads: the order of the elements decides which styles win. */
function sheetElement(address: string): HTMLLinkElement {
  const known = sheets.get(address)
  if (known) return known
  const sheet = document.createElement('link')
  sheet.rel = 'stylesheet'
  sheet.crossOrigin = ''
  if (navigator.vendor.startsWith('Apple')) {
    // While a style sheet for the screen is loading, WebKit applies no other new one. Print sheets
    // don't block others. Other browsers would load print sheets only after the pictures.
    sheet.media = 'print'
    sheet.addEventListener('load', () => (sheet.media = 'all'), { once: true })
  }
  document.head.appendChild(sheet)
  sheets.set(address, sheet)
  return sheet
}

async function applySheet(address: string): Promise<void> {
  const sheet = sheetElement(address)
  if (sheet.sheet && sheet.media !== 'print') return
  await preloadFile(address)
  await new Promise((resolve, reject) => {
    sheet.addEventListener('load', resolve)
    sheet.addEventListener('error', () => {
      sheet.removeAttribute('href')
      forgetFailedFile(address)
      reject(missingFileError(address))
    })
    if (!sheet.href) sheet.href = address
  })
}

/**
 * The build adds a call of this function to each `import()`. Most browsers never retry a module
 * that has failed once, and WebKit applies no new style sheet while another one is loading. So this
 * downloads all files into the browser's cache before it uses them.
 */
export async function __vitePreload<T>(
  load: () => Promise<T>,
  names: string[] = [],
  importer?: string,
): Promise<T> {
  const addresses = names
    .map((name) => new URL(name, importer).href)
    .filter((address) => !entryPageFiles.has(address))
  const loadAll = () =>
    Promise.all(addresses.map((file) => (file.endsWith('.css') ? applySheet : preloadFile)(file)))
  try {
    await loadAll()
    return await load().catch(async () => {
      // A cached file may be incomplete, or deleted by now: download all again. If `load` still
      // fails, only a reload of the page can help.
      addresses.forEach(forgetFailedFile)
      await loadAll()
      return load()
    })
  } catch (error) {
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload: error }))
    throw error
  }
}

/**
 * The build calls this instead of `__vitePreload` if only some exports of a module are used. `load`
 * then resolves with a function that returns them.
 */
export const __vitePreloadThunk = async <T>(
  load: () => Promise<() => T>,
  names: string[],
  importer: string,
): Promise<T> => (await __vitePreload(load, names, importer))()
