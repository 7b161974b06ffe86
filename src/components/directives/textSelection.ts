/** Attribute of the body that stores the previous value of its `user-select` during a touch. */
const SAVED_VALUE = 'user-select'
let timer = 0

function setSelection(value: string): void {
  document.body.style.webkitUserSelect = value
  document.body.style.userSelect = value
}

/** Otherwise a long press would select text and open the phone's own menu. */
export function lockTextSelection(): void {
  window.clearTimeout(timer)
  if (document.body.hasAttribute(SAVED_VALUE)) return
  const { userSelect, webkitUserSelect } = document.body.style
  document.body.setAttribute(SAVED_VALUE, userSelect || webkitUserSelect || '')
  setSelection('none')
}

export function restoreTextSelection(): void {
  if (!document.body.hasAttribute(SAVED_VALUE)) return
  window.clearTimeout(timer)
  timer = window.setTimeout(() => {
    setSelection(document.body.getAttribute(SAVED_VALUE) ?? '')
    document.body.removeAttribute(SAVED_VALUE)
  }, 100)
}
