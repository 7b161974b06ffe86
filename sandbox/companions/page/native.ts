// Simulates the functions (`EdmBridge`) and the files that a phone app provides to its pages.

const type = new URLSearchParams(window.location.search).get('type') ?? 'document'

function showCall(name: string, text: string): void {
  const note = document.createElement('p')
  note.textContent = `EdmBridge.${name}(${text})`
  note.style.cssText =
    'position:fixed;left:12px;right:12px;bottom:12px;z-index:9;margin:0;padding:10px 14px;border-radius:12px;background:#000b;color:#fff;font:13px/1.5 system-ui,sans-serif;word-break:break-all;pointer-events:none'
  document.body.append(note)
  setTimeout(() => note.remove(), 4000)
}

const answers: Record<string, unknown> = {
  getScriptUrl: '/sandbox/companions/preview.js',
  getDocId: type,
  getDocVersion: '1',
  getDocName: '班车时刻表.docx',
  getSandbox: '',
  isHttps: true,
  showFlip: true,
}
const jsonAnswers = ['getSdkDomainHeader', 'getSdkDomainParam', 'getTextStyle', 'getLayerWmStyle']

const bridge = new Proxy<Record<string, unknown>>(
  {
    onFinish: (text: string) => showCall('onFinish', text),
    onFail: (text: string) => showCall('onFail', text),
    getToolBars: () => '[]',
  },
  {
    // Any other function returns an empty text, as if the app had no such setting.
    get: (callbacks, name: string) =>
      callbacks[name] ?? (() => (jsonAnswers.includes(name) ? '{}' : (answers[name] ?? ''))),
  },
)
Object.assign(window, { EdmBridge: bridge })

/**
 * `doc/image.html` shows a picture by its `file:` URL, which browsers don't load in web pages. Show
 * the sandbox's file of that name instead.
 */
window.addEventListener('load', () =>
  setTimeout(() => {
    const place = document.getElementById('loading')
    if (!place) return
    const { backgroundImage } = place.style
    place.style.backgroundImage = backgroundImage.replace(/file:.*\//, '/sandbox/hosts/files/')
  }),
)

export {}
