/**
 * Plays the host app for a page in an iframe and offers a menu that acts on that page. After each
 * load the page gets a `callJava` function and the script `/safebrowser/browser.js`. Requests
 * leave the page through `callJava` as JSON text and are answered later through
 * `App.nativeCallback`; the menu buttons go the other way and call functions of the page's `App`.
 * Requests and the replies to two menu entries go to the same log, newest first.
 */
type Bridge = Record<string, (...values: unknown[]) => void>
type PageWindow = Window & { App: Bridge; Native: { callJava(text: string): void } }

const frame = document.getElementById('page') as HTMLIFrameElement
const log = document.getElementById('log')!
const page = () => frame.contentWindow as PageWindow

const answers: Record<string, Record<string, unknown>> = {
  '/openCamera': { image: '/sandbox/hosts/files/photo-1.jpg' },
  '/openAlbum': { image: '/sandbox/hosts/files/photo-4.jpg' },
  '/zone': { zone: 'Asia/Shanghai' },
  '/systemLang': { lang: 'zh-CN' },
}

function show(kind: string, value: unknown): void {
  const entry = document.createElement('pre')
  const title = document.createElement('b')
  title.textContent = kind
  entry.append(title, `\n${JSON.stringify(value, null, 1)}`)
  log.prepend(entry)
  log.scrollTop = 0
}

/**
 * Takes the path and the id of a request from its `uri`. For a `uri` that ends in `/zone?7`, the
 * id is "7", the answer is looked up under `/zone`, and the page receives `{ id: '7', zone:
 * 'Asia/Shanghai' }`.
 */
function callJava(text: string): void {
  const { uri, ...members } = JSON.parse(text)
  const [address, id] = uri.split('?')
  show(address, members)
  if (address.endsWith('/webviewBack')) page().history.back()
  // Without an id, the page couldn't match a reply to its request, so the request is only logged.
  if (!id) return
  const answer = answers[address.slice(address.lastIndexOf('/'))]
  // The page is looked up when the timer fires, so the reply goes to whatever document the frame
  // shows by then. Paths without an entry in `answers` get the status "ok".
  setTimeout(() => page().App.nativeCallback({ id, ...(answer ?? { status: 'ok' }) }), 300)
}

const title = () => page().document.title
const address = () => page().location.href
const showReply = (reply: unknown) => show('回复', reply)

/** Menu of the simulated browser app. Entries call the script that the app adds to each page. */
const menu: Record<string, (app: Bridge) => void> = {
  分享: (app) => app.share(address(), title()),
  微信: (app) => app.wechatshare(address()),
  卡片: (app) => app.getShareInfo(address()),
  收藏: (app) => app.onCollection(address(), title()),
  看图: (app) => app.clickPicture(address(), title()),
  图集: (app) => app.getPreviewImgs(),
  水印: (app) => app.watermark({ watermark_txt: '林晓舟 10086', watermark_zindex: 1 }),
  全屏: (app) => app.maxSize(),
  时区: (app) => app.getTimeZone(showReply),
  语言: (app) => app.systemCurrentLang(showReply),
}

for (const name of Object.keys(menu)) {
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = name
  // `App` is read on each click, because every load of the frame brings new globals.
  button.onclick = () => menu[name](page().App)
  document.getElementById('menu')!.append(button)
}

function enterPage(): void {
  // Set before the script is added, so the script finds `Native` whenever it runs.
  page().Native = { callJava }
  const script = page().document.createElement('script')
  script.src = '/safebrowser/browser.js'
  page().document.head.append(script)
  document.getElementById('title')!.textContent = title()
}

// Assigned before `src`, so that the first load isn't missed. It also runs after navigation inside
// the frame, which gives the next document its own bridge.
frame.onload = enterPage
frame.src = '/sandbox/companions/article'

export {}
