import { phoneFrame } from './options'

/** The iframe that simulates a web view. It stores the values, so that they survive a reload. */
interface WebView extends HTMLElement {
  session?: Map<string, string>
}

/** On phones each web view has its own `sessionStorage`, but iframes of one origin share it. */
export function installSessionStorage(): void {
  if (!phoneFrame) return
  const webView: WebView = phoneFrame
  webView.session ??= new Map()
  const values = webView.session
  const storage: Storage = {
    get length() {
      return values.size
    },
    key: (index) => [...values.keys()][index] ?? null,
    getItem: (key) => values.get(String(key)) ?? null,
    setItem: (key, value) => void values.set(String(key), String(value)),
    removeItem: (key) => void values.delete(String(key)),
    clear: () => values.clear(),
  }
  Object.defineProperty(window, 'sessionStorage', { configurable: true, value: storage })
}
