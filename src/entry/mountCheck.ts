import { hostObject } from './state'

/** After the load the program has this long to show something. */
const PATIENCE = 8000

/** Leaves nobody in front of an empty page: a file that did not arrive can be asked for again. */
function checkApp(packageName: string): void {
  const app = document.getElementById('app')
  const text = app?.querySelector('.first-text')
  if (!app || (app.childNodes.length && !text) || app.querySelector('button')) return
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
  button.onclick = () => window.location.reload()
}

export function checkAppMount(packageName: string): void {
  const start = () => window.setTimeout(() => checkApp(packageName), PATIENCE)
  if (document.readyState === 'complete') start()
  else window.addEventListener('load', start)
}

/** Loads the page anew, once in a tab for each lost file; false where that can't help. */
async function loadPageAnew(lostFile: string): Promise<boolean> {
  const key = 'qzLostFile'
  try {
    if (window.sessionStorage.getItem(key) === lostFile) return false
    window.sessionStorage.setItem(key, lostFile)
    // Asked for first: what stands here must not give way to the browser's page about the network.
    const { ok } = await fetch(window.location.href, { cache: 'reload' })
    if (ok) window.location.reload()
    return ok
  } catch {
    return false
  }
}

/**
 * A phone may have kept the entry page from before the last publishing, whose files are gone from
 * the server; the current page names those that are there. Words about that come after the text.
 */
export function watchOwnFiles(packageName: string, textShown: Promise<void>): void {
  const onError = async ({ target }: Event) => {
    // Files that the program loads have whole addresses, and the program looks after them.
    const own = 'script[type=module][src^="./"], link[rel=stylesheet][href^="./"]'
    if (!(target instanceof Element) || !target.matches(own)) return
    const file = target.getAttribute('src') ?? target.getAttribute('href')!
    if (await loadPageAnew(file)) return
    if (target instanceof HTMLScriptElement)
      window.addEventListener('online', () => window.location.reload())
    await textShown
    checkApp(packageName)
  }
  // Errors of files don't bubble: they are caught on their way down.
  window.addEventListener('error', onError, true)
}
