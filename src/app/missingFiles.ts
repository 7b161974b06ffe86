import { host } from '#host'
import { confirmDialog } from '../components/overlays/confirmDialog'
import { StatusCode } from '../core/env'
import { toastIfOffline } from '../core/requests/failureToasts'
import { pagesAwaitingResult } from '../core/state/pagesAwaitingResult'
import { text } from '../locales'

/** The line or the server kept it back, and the next try may bring it. */
const isMissing = (error: unknown) => (error as Error | undefined)?.name === 'MissingFile'

/** It was fetched, and the engine refuses it all the same. Engines name that differently. */
const isLostForGood = (error: unknown) =>
  /dynamically imported module|Importing a module script failed/.test(
    String((error as Error | undefined)?.message),
  )

let question: Promise<boolean> | undefined

/** Whether the entry page names another program by now than the one that runs here. */
function hasNewVersion(): Promise<boolean> {
  const program = document.querySelector('script[type=module][src]')?.getAttribute('src')
  const ask = async () => {
    const page = await fetch(window.location.href, { cache: 'reload' })
    return page.ok && Boolean(program) && !(await page.text()).includes(program!)
  }
  // Several files are lost at once.
  question ??= ask()
    .catch(() => false)
    .finally(() => {
      question = undefined
    })
  return question
}

/** Also in a form below the page on screen, which waits for its result. */
function isWriting(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>(
    'textarea, input:not([type=search]), [contenteditable=true]',
  )
  const hasText = ({ value, textContent }: HTMLInputElement) => Boolean(value || textContent)
  return pagesAwaitingResult.value.length > 0 || Array.from(fields).some(hasText)
}

let isOffering = false
let isRefused = false

async function offerReload(isTap: boolean): Promise<void> {
  if (isOffering || (isRefused && !isTap)) return
  isOffering = true
  const message = text('common.reloadPage')
  // The dialog's own file may be a lost one.
  const agreed = await confirmDialog({ message }, true).catch(() => window.confirm(message))
  isOffering = false
  isRefused = !agreed
  if (agreed) window.location.reload()
}

let hasSaidLater = false

/** Loads the page anew where nothing else brings the file; a tap is always answered. */
async function onLostFile(error: unknown, isTap: boolean): Promise<void> {
  const isReplaced = await hasNewVersion()
  // The engine keeps an incomplete file until the page is reloaded.
  const isIncomplete = error instanceof SyntaxError
  if (!isReplaced && !isIncomplete && !isLostForGood(error)) {
    if (isTap) toastIfOffline({ status: StatusCode.NO_NETWORK })
  } else if (isWriting()) {
    // Once: what loads without a tap is asked for again and again.
    if (!isTap && hasSaidLater) return
    hasSaidLater = true
    const later = isReplaced ? 'common.newVersionLater' : 'common.reloadPageLater'
    host.showToastMessage({ message: text(later) })
  } else if (!isReplaced) {
    await offerReload(isTap)
  } else if (!isTap) {
    host.showToastMessage({ message: text('common.newVersion') })
    window.setTimeout(() => isWriting() || window.location.reload(), 1500)
  }
}

/** Some time after a new version has come the server forgets the files of the one before. */
export function handleMissingFiles(): void {
  // The build's loader tells of every lost file, also of those that a tap wanted.
  window.addEventListener('vite:preloadError', ({ payload }) => onLostFile(payload, false))
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (isMissing(reason) || isLostForGood(reason)) onLostFile(reason, true)
  })
}
