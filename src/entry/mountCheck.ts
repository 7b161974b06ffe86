import { hostObject } from './state'

/** After the load the program has this long to show something, and after the loss of a file. */
const PATIENCE = 8000
const PATIENCE_AFTER_LOSS = 3500

/** Ends earlier when the line is back. */
const wait = (ms: number) =>
  new Promise((resolve) => {
    window.setTimeout(resolve, ms)
    window.addEventListener('online', resolve, { once: true })
  })

/**
 * Until then the page is being loaded anew, or it is being found out whether that helps. A line that
 * is gone may keep silent for minutes.
 */
let loadsAnewUntil = 0
let hasLostFile = false

function loadAnew(): void {
  loadsAnewUntil = performance.now() + PATIENCE
  window.location.reload()
}

/** Leaves nobody in front of an empty page: a file that did not arrive can be asked for again. */
function checkApp(packageName: string): void {
  const app = document.getElementById('app')
  const text = app?.querySelector('.first-text')
  if (!app || (app.childNodes.length && !text) || app.querySelector('button')) return
  if (performance.now() < loadsAnewUntil) {
    window.setTimeout(() => checkApp(packageName), 500)
    return
  }
  const content = `[${packageName}]the page did not start::::${window.location.pathname}`
  console.error(content)
  hostObject()?.log?.({ type: 'e', content })
  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
  // Below the text of a post, which can be read all the same.
  app.insertAdjacentHTML(
    'beforeend',
    `<p style="padding:${text ? '24px' : '40vh 24px 0'};text-align:center;color:#888;font:15px/24px sans-serif">` +
      '<span></span><br><button type="button" style="margin-top:12px;padding:8px 24px;border:1px solid;border-radius:20px"></button></p>',
  )
  const english = packageName === 'qelvorPeople'
  app.querySelector('p:last-child span')!.textContent = english ? 'Loading failed' : '加载失败'
  const button = app.querySelector('button')!
  button.textContent = english ? 'Reload' : '重新加载'
  button.onclick = () => {
    button.disabled = true
    button.textContent = english ? 'Loading...' : '加载中...'
    // If all files have loaded and nothing runs, the cache may hold an incomplete one.
    Promise.race([fetchOwnFiles(hasLostFile ? undefined : 'reload'), wait(3000)]).then(() => {
      loadAnew()
      // Nobody may answer that either.
      button.disabled = false
    })
  }
}

export function checkAppMount(packageName: string): void {
  const start = () => window.setTimeout(() => checkApp(packageName), PATIENCE)
  if (document.readyState === 'complete') start()
  else window.addEventListener('load', start)
}

const ownNames = () =>
  Array.from(
    document.querySelectorAll('script[type=module][src^="./"], link[href^="./"]'),
    (element) => (element.getAttribute('src') ?? element.getAttribute('href'))!,
  )

/**
 * Answers whether all files that the page names are there. WebKit keeps a loss in mind, also after a
 * reload, until the file was fetched by hand.
 */
async function fetchOwnFiles(cache?: RequestCache): Promise<boolean> {
  const ask = async (name: string, cache?: RequestCache): Promise<boolean> => {
    const answer = await fetch(name, { cache })
    await answer.arrayBuffer()
    // A captive portal answers with its own page, which the cache may keep.
    const isPage = /html/.test(answer.headers.get('content-type') ?? '')
    return isPage && !cache ? ask(name, 'reload') : answer.ok && !isPage
  }
  const found = [...new Set(ownNames())].map((name) => ask(name, cache).catch(() => false))
  return (await Promise.all(found)).every(Boolean)
}

type Found = 'files' | 'other page' | undefined

async function look(): Promise<Found> {
  // Until then the page has not named all of them.
  if (document.readyState === 'loading')
    await new Promise((resolve) => document.addEventListener('readystatechange', resolve))
  const hasFiles = await fetchOwnFiles()
  // What stands here must not give way to the browser's page about the network.
  const page = await fetch(window.location.href, { cache: 'reload' })
  const html = await page.text()
  if (!page.ok) return undefined
  if (hasFiles) return 'files'
  return ownNames().some((name) => !html.includes(name)) ? 'other page' : undefined
}

let looks = 0

/** Looks until something is found, ever more rarely: a server in trouble has many phones to answer. */
async function find(): Promise<Found> {
  for (;;) {
    if (looks) await wait(Math.min(500 * 2 ** looks, 30_000))
    looks++
    loadsAnewUntil = performance.now() + PATIENCE
    const found = await look().catch(() => undefined)
    loadsAnewUntil = 0
    if (found) return found
  }
}

/** Once a minute for each lost file: one that is there may be useless all the same. */
function mayLoadAnew(file: string): boolean {
  const key = `qzLostFile ${file}`
  try {
    if (Date.now() - Number(window.sessionStorage.getItem(key)) < 60_000) return false
    window.sessionStorage.setItem(key, String(Date.now()))
    return true
  } catch {
    return false
  }
}

/**
 * A lost style sheet comes back in its place; the program only with the whole page. A phone may also
 * have kept the page from before the last publishing, whose files are gone from the server.
 */
export function watchOwnFiles(packageName: string, textShown: Promise<void>): void {
  let search: Promise<Found> | undefined
  const onError = async ({ target }: Event) => {
    // Files that the program loads have whole addresses, and the program looks after them.
    const own = 'script[type=module][src^="./"], link[rel=stylesheet][href^="./"]'
    if (!(target instanceof Element) || !target.matches(own)) return
    hasLostFile = true
    const isSheet = target instanceof HTMLLinkElement
    // Words about that come after the text.
    if (!isSheet)
      Promise.all([wait(PATIENCE_AFTER_LOSS), textShown]).then(() => checkApp(packageName))
    search ??= find()
    const found = await search
    search = undefined
    if (isSheet && found === 'files') target.replaceWith(target.cloneNode())
    else if (mayLoadAnew((target as HTMLScriptElement).src || (target as HTMLLinkElement).href))
      loadAnew()
  }
  // Errors of files don't bubble: they are caught on their way down.
  window.addEventListener('error', onError, true)
}
