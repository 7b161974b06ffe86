/** Where the body's own setting waits until the touch is over. */
const KEPT = 'user-select'
let timer = 0

function setSelection(value: string): void {
  document.body.style.webkitUserSelect = value
  document.body.style.userSelect = value
}

/** A long press would else mark text and bring up the phone's own menu. */
export function lockTextSelection(): void {
  window.clearTimeout(timer)
  if (document.body.hasAttribute(KEPT)) return
  const { userSelect, webkitUserSelect } = document.body.style
  document.body.setAttribute(KEPT, userSelect || webkitUserSelect || '')
  setSelection('none')
}

export function restoreTextSelection(): void {
  if (!document.body.hasAttribute(KEPT)) return
  window.clearTimeout(timer)
  timer = window.setTimeout(() => {
    setSelection(document.body.getAttribute(KEPT) ?? '')
    document.body.removeAttribute(KEPT)
  }, 100)
}
