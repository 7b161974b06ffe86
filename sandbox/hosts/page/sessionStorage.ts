import { ownFrame } from './options'

/** Kept by the frame, so that it outlives the documents in it. */
interface WebView extends HTMLElement {
  session?: Map<string, string>
}

/** On phones each web view has a session of its own; frames of one origin would share theirs. */
export function installSessionStorage(): void {
  if (!ownFrame) return
  const webView: WebView = ownFrame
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
