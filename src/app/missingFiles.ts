import { host } from '#host'
import { confirmDialog } from '../components/overlays/confirmDialog'
import { StatusCode } from '../core/env'
import { toastIfOffline } from '../core/requests/failureToasts'
import { pagesAwaitingResult } from '../core/state/pagesAwaitingResult'
import { text } from '../locales'

/** The download failed. A retry can help, unless a new version has replaced the file. */
const isDownloadError = (error: unknown) => (error as Error | undefined)?.name === 'MissingFile'

/**
 * The file was downloaded, but its import failed. Most browsers never retry a failed import, so
 * only a reload of the page helps. Each browser has its own message.
 */
const isImportError = (error: unknown) =>
  /dynamically imported module|Importing a module script failed/.test(
    String((error as Error | undefined)?.message),
  )

let versionCheck: Promise<boolean> | undefined

/** Whether a new version was published: the entry page on the server names another main program. */
function hasNewVersion(): Promise<boolean> {
  const program = document.querySelector('script[type=module][src]')?.getAttribute('src')
  const check = async () => {
    const page = await fetch(window.location.href, { cache: 'reload' })
    return page.ok && Boolean(program) && !(await page.text()).includes(program!)
  }
  versionCheck ??= check()
    .catch(() => false)
    .finally(() => {
      versionCheck = undefined
    })
  return versionCheck
}

/** Whether a reload would delete input, here or on a page that waits for the result of this one. */
function isWriting(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>(
    'textarea, input:not([type=search]), [contenteditable=true]',
  )
  const hasText = ({ value, textContent }: HTMLInputElement) => Boolean(value || textContent)
  return pagesAwaitingResult.value.length > 0 || Array.from(fields).some(hasText)
}

let isOffering = false
let hasDeclined = false

async function offerReload(isTap: boolean): Promise<void> {
  if (isOffering || (hasDeclined && !isTap)) return
  isOffering = true
  const message = text('common.reloadPage')
  const { href } = window.location
  // The dialog's own file may be missing too.
  const agreed = await confirmDialog({ message }, true).catch(() => window.confirm(message))
  isOffering = false
  // If the user has left the page, the dialog may not have opened: the next failure offers it again.
  hasDeclined = !agreed && window.location.href === href
  if (agreed) window.location.reload()
}

/** The error for which users were last told to reload. After a tap, `onMissingFile` gets it twice. */
let lastTold: unknown

/**
 * Reloads the page, or suggests it, if a retry cannot help. `isTap`: the file is needed for
 * something that the user has tapped, so they get a message even if they have seen it before.
 */
async function onMissingFile(error: unknown, isTap: boolean): Promise<void> {
  const isReplaced = await hasNewVersion()
  // The browser keeps an incomplete file until the page is reloaded.
  const isIncomplete = error instanceof SyntaxError
  if (!isReplaced && !isIncomplete && !isImportError(error)) {
    if (isTap) toastIfOffline({ status: StatusCode.NO_NETWORK })
  } else if (isWriting()) {
    // Only once, as files that load without a tap are retried again and again.
    if (lastTold && (!isTap || error === lastTold)) return
    lastTold = error
    const message = isReplaced ? 'common.newVersionLater' : 'common.reloadPageLater'
    host.showToastMessage({ message: text(message) })
  } else if (!isReplaced) {
    await offerReload(isTap)
  } else if (!isTap) {
    host.showToastMessage({ message: text('common.newVersion') })
    window.setTimeout(() => isWriting() || window.location.reload(), 1500)
  }
}

/** Background loads catch their errors, so an uncaught missing file was needed for a tap. */
export function onUncaughtError(error: unknown): void {
  if (isDownloadError(error) || isImportError(error)) onMissingFile(error, true)
}

/** Some time after a new version is published, the server deletes the files of the previous one. */
export function handleMissingFiles(): void {
  // `importFiles.ts` sends this event for every failed `import()`.
  window.addEventListener('vite:preloadError', ({ payload }) => onMissingFile(payload, false))
  window.addEventListener('unhandledrejection', ({ reason }) => onUncaughtError(reason))
}
