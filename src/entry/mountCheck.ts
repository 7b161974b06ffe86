import { growingDelay } from '../core/retry/retryDelays'
import { hostObject } from './state'

/** Milliseconds until an empty page shows an error: after loading, and after a file has failed. */
const MOUNT_TIMEOUT = 8000
const MOUNT_TIMEOUT_AFTER_FAILURE = 3500

const wait = (ms: number) =>
  new Promise((resolve) => {
    window.setTimeout(resolve, ms)
    window.addEventListener('online', resolve, { once: true })
  })

/**
 * Show no error before this time: the page is reloading, or checks whether a reload would help. On
 * a bad network such a check can take minutes: the error must not wait for its end.
 */
let hideErrorUntil = 0
let hasFailedFile = false

function reload(): void {
  hideErrorUntil = performance.now() + MOUNT_TIMEOUT
  window.location.reload()
}

/** If the main program hasn't started, shows an error with a button to reload the page. */
function checkApp(packageName: string): void {
  const app = document.getElementById('app')
  const text = app?.querySelector('.first-text')
  if (!app || (app.childNodes.length && !text) || app.querySelector('button')) return
  if (performance.now() < hideErrorUntil) {
    window.setTimeout(() => checkApp(packageName), 500)
    return
  }
  const content = `[${packageName}]the page did not start::::${window.location.pathname}`
  console.error(content)
  hostObject()?.log?.({ type: 'e', content })
  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
  // The text of a post can be visible before the program starts. The error then appears below it.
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
    // If all files have loaded and the program does not run, the cached ones may be incomplete.
    Promise.race([fetchOwnFiles(hasFailedFile ? undefined : 'reload'), wait(3000)]).then(() => {
      reload()
      // The reload can fail too: let the user try again.
      button.disabled = false
    })
  }
}

export function checkAppMount(packageName: string): void {
  const start = () => window.setTimeout(() => checkApp(packageName), MOUNT_TIMEOUT)
  if (document.readyState === 'complete') start()
  else window.addEventListener('load', start)
}

const ownNames = () =>
  Array.from(
    document.querySelectorAll('script[type=module][src^="./"], link[href^="./"]'),
    (element) => (element.getAttribute('src') ?? element.getAttribute('href'))!,
  )

/**
 * Downloads all files that the page names, and resolves with true if none fails. WebKit remembers a
 * failed file even after a reload, until `fetch` has loaded it.
 */
async function fetchOwnFiles(cache?: RequestCache): Promise<boolean> {
  const load = async (name: string, cache?: RequestCache): Promise<boolean> => {
    const answer = await fetch(name, { cache })
    await answer.arrayBuffer()
    // Public Wi-Fi may respond with its own login page, which the cache may contain.
    const isPage = /html/.test(answer.headers.get('content-type') ?? '')
    return isPage && !cache ? load(name, 'reload') : answer.ok && !isPage
  }
  const results = [...new Set(ownNames())].map((name) => load(name, cache).catch(() => false))
  return (await Promise.all(results)).every(Boolean)
}

type CheckResult = 'files' | 'other page' | undefined

async function checkServer(): Promise<CheckResult> {
  // Wait until the page is parsed, or the list of its files would be incomplete.
  if (document.readyState === 'loading')
    await new Promise((resolve) => document.addEventListener('readystatechange', resolve))
  const hasFiles = await fetchOwnFiles()
  // Reload only if the page itself is available, or the browser would show its own error page.
  const page = await fetch(window.location.href, { cache: 'reload' })
  const html = await page.text()
  if (!page.ok) return undefined
  if (hasFiles) return 'files'
  return ownNames().some((name) => !html.includes(name)) ? 'other page' : undefined
}

let checks = 0

async function waitUntilAvailable(): Promise<CheckResult> {
  for (;;) {
    if (checks) await wait(growingDelay(checks - 1))
    checks++
    hideErrorUntil = performance.now() + MOUNT_TIMEOUT
    const result = await checkServer().catch(() => undefined)
    hideErrorUntil = 0
    if (result) return result
  }
}

/** Allows one reload a minute for each file, or a file that keeps failing would cause a loop. */
function mayReload(file: string): boolean {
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
 * Replaces a failed style sheet as soon as it is available. For a failed script, or if the cached
 * page belongs to an older version whose files were deleted, reloads the page.
 */
export function watchOwnFiles(packageName: string, textShown: Promise<void>): void {
  let pendingCheck: Promise<CheckResult> | undefined
  const onError = async ({ target }: Event) => {
    // The main program loads its files by full URLs, and retries them itself.
    const own = 'script[type=module][src^="./"], link[rel=stylesheet][href^="./"]'
    if (!(target instanceof Element) || !target.matches(own)) return
    hasFailedFile = true
    const isSheet = target instanceof HTMLLinkElement
    // Show no error before the text of the post, which can only be added to an empty page.
    if (!isSheet)
      Promise.all([wait(MOUNT_TIMEOUT_AFTER_FAILURE), textShown]).then(() => checkApp(packageName))
    pendingCheck ??= waitUntilAvailable()
    const result = await pendingCheck
    pendingCheck = undefined
    if (isSheet && result === 'files') target.replaceWith(target.cloneNode())
    else if (mayReload((target as HTMLScriptElement).src || (target as HTMLLinkElement).href))
      reload()
  }
  // `error` events of elements don't bubble, so listen in the capture phase.
  window.addEventListener('error', onError, true)
}
