/** Plays what the phone's app gives to the pages that it opens: its bridge and its files. */
const type = new URLSearchParams(window.location.search).get('type') ?? 'document'

function tell(name: string, text: string): void {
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

// Any other setting is an empty text, as in an app that was not told it.
const bridge = new Proxy<Record<string, unknown>>(
  {
    onFinish: (text: string) => tell('onFinish', text),
    onFail: (text: string) => tell('onFail', text),
    getToolBars: () => '[]',
  },
  {
    get: (own, name: string) =>
      own[name] ?? (() => (jsonAnswers.includes(name) ? '{}' : (answers[name] ?? ''))),
  },
)
Object.assign(window, { EdmBridge: bridge })

/** A page from the web may not read the phone's files; the sandbox has copies of them. */
window.addEventListener('load', () =>
  setTimeout(() => {
    const place = document.getElementById('loading')
    if (!place) return
    const { backgroundImage } = place.style
    place.style.backgroundImage = backgroundImage.replace(/file:.*\//, '/sandbox/hosts/files/')
  }),
)

export {}
