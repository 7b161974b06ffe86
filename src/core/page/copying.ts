/**
 * Copies text through the clipboard API and, where that is absent or refuses, through a temporary
 * textarea and the old copy command, whose success becomes the result. The other two functions
 * switch text selection, the context menu and Ctrl+C off or on.
 */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    const input = document.createElement('textarea')
    input.value = text
    input.readOnly = true
    // Fixed at the top so that selecting it doesn't scroll the page. `display: none` would make
    // the selection impossible.
    input.style.cssText = 'position:fixed;top:0;opacity:0'
    document.body.appendChild(input)
    input.select()
    input.setSelectionRange(0, text.length)
    const isCopied = document.execCommand('copy')
    input.remove()
    return isCopied
  }
}

export function setNoCopy(on: boolean | number = false): void {
  for (const element of [document.documentElement, document.body]) {
    element.style.webkitUserSelect = on ? 'none' : 'text'
    element.style.userSelect = on ? 'none' : 'text'
  }
  document.body.classList.toggle('appQzNocopy', Boolean(on))
}

export function blockCopyShortcuts(on: boolean): void {
  document.oncontextmenu = () => !on
  document.onkeydown = (event) => !(on && event.ctrlKey && event.key.toLowerCase() === 'c')
}
