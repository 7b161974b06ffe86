import { openPage } from './app'

const MAX_RETRIES = 10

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

const retries: Record<string, number> = {}

export function reload(address: string, load: (address: string) => void): void {
  if (!navigator.onLine) {
    window.setTimeout(() => reload(address, load), 2000)
    return
  }
  const [file] = address.split('?')
  retries[file] = (retries[file] ?? 0) + 1
  if (retries[file] > MAX_RETRIES) return
  window.setTimeout(() => load(`${file}?v=${Date.now()}`), retries[file] * 1000)
}

function onLoadError({ target }: Event): void {
  if (target instanceof HTMLScriptElement && target.src) {
    const { src } = target
    if (/svg\/.*\.svg\.js\?v=\d+/.test(src)) reload(src, loadScript)
    else if (src.includes('/qz-')) {
      // The build names the main script "qz-…". Without it, the app must show its own error page.
      console.log('js错误打开原生页面')
      openPage()
    }
  } else if (target instanceof HTMLLinkElement && target.matches('[rel=stylesheet][href^="./"]')) {
    // Styles with absolute URLs belong to the main program, which retries them itself.
    reload(target.getAttribute('href')!, loadCss)
  }
}

/** Listens in the capture phase, because load errors don't bubble. */
export const watchLoadErrors = (): void => window.addEventListener('error', onLoadError, true)
