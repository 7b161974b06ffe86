import { hostObject } from './state'

/** After the load the program has this long to show something. */
const PATIENCE = 8000

/** Leaves nobody in front of an empty page: a file that did not arrive can be asked for again. */
export function checkAppMount(packageName: string): void {
  const check = () => {
    const app = document.getElementById('app')
    const isOnlyText = app?.querySelector('.first-text')
    if (!app || (app.childNodes.length && !isOnlyText)) return
    const content = `[${packageName}]the page did not start::::${window.location.pathname}`
    console.error(content)
    hostObject()?.log?.({ type: 'e', content })
    app.innerHTML =
      '<p style="padding:40vh 24px 0;text-align:center;color:#888;font:15px/24px sans-serif">' +
      '<span></span><br><button type="button" style="margin-top:12px;padding:8px 24px"></button></p>'
    const english = packageName === 'qelvorPeople'
    app.querySelector('span')!.textContent = english ? 'Loading failed' : '加载失败'
    const button = app.querySelector('button')!
    button.textContent = english ? 'Reload' : '重新加载'
    button.onclick = () => window.location.reload()
  }
  const start = () => window.setTimeout(check, PATIENCE)
  if (document.readyState === 'complete') start()
  else window.addEventListener('load', start)
}
