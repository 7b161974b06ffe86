import { openPage } from './app'

const MOST_TRIES = 10

function loadScript(address: string): void {
  const script = document.createElement('script')
  script.onload = script.onerror = () => script.remove()
  script.src = address
  document.head.appendChild(script)
}

function loadCss(address: string): void {
  const link = document.createElement('link')
  link.rel = 'stylesheet'
  link.onerror = () => link.remove()
  link.href = address
  document.head.appendChild(link)
}

const tries: Record<string, number> = {}

/** Again after 1, 2, … 10 seconds; time without a network does not count. */
export function reload(address: string, load: (address: string) => void): void {
  if (!navigator.onLine) {
    window.setTimeout(() => reload(address, load), 2000)
    return
  }
  const [file] = address.split('?')
  tries[file] = (tries[file] ?? 0) + 1
  if (tries[file] > MOST_TRIES) return
  window.setTimeout(() => load(`${file}?v=${Date.now()}`), tries[file] * 1000)
}

/** The build names the program itself "qz-…"; a page can do without any other script. */
function onLoadError({ target }: Event): void {
  if (target instanceof HTMLScriptElement && target.src) {
    const { src } = target
    if (/svg\/.*\.svg\.js\?v=\d+/.test(src)) reload(src, loadScript)
    else if (src.includes('/qz-')) {
      console.log('js错误打开原生页面')
      openPage()
    }
  } else if (target instanceof HTMLLinkElement && target.matches('[rel=stylesheet][href^="./"]')) {
    // The program looks after its own, which have whole addresses.
    reload(target.getAttribute('href')!, loadCss)
  }
}

/** Errors of files don't bubble: they are caught on their way down. */
export const watchLoadErrors = (): void => window.addEventListener('error', onLoadError, true)
