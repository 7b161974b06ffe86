import { host } from '#host'
import { StatusCode } from '../core/env'
import { toastIfOffline } from '../core/requests/failureToasts'
import { waitingPages } from '../core/state/openers'
import { text } from '../locales'

/** Engines name it differently. */
const isLostFile = (error: unknown) =>
  /dynamically imported module|Importing a module script failed|Unable to preload CSS/.test(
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
  return waitingPages.value.length > 0 || Array.from(fields).some(hasText)
}

const sayLater = () => host.showToastMessage({ message: text('common.newVersionLater') })
let hasSaidLater = false

async function loadNewVersion(): Promise<void> {
  if (!(await hasNewVersion())) return
  if (!isWriting()) {
    host.showToastMessage({ message: text('common.newVersion') })
    window.setTimeout(() => isWriting() || window.location.reload(), 1500)
  } else if (!hasSaidLater) {
    // Once: what loads without a tap is asked for again and again.
    hasSaidLater = true
    sayLater()
  }
}

/** A tap whose file did not come says so. */
async function answerTap(): Promise<void> {
  if (!(await hasNewVersion())) toastIfOffline({ status: StatusCode.NO_NETWORK })
  else if (isWriting()) sayLater()
}

/** Some time after a new version has come the server forgets the files of the one before. */
export function watchLostFiles(): void {
  window.addEventListener('vite:preloadError', loadNewVersion)
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (isLostFile(reason)) answerTap()
  })
}
