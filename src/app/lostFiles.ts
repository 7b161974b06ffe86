import { host } from '#host'
import { confirmDialog } from '../components/overlays/confirmDialog'
import { StatusCode } from '../core/env'
import { toastIfOffline } from '../core/requests/failureToasts'
import { waitingPages } from '../core/state/openers'
import { text } from '../locales'

const messageOf = (error: unknown) => String((error as Error | undefined)?.message)

/** Engines name it differently. */
const isLostFile = (error: unknown) =>
  /dynamically imported module|Importing a module script failed|Unable to preload CSS/.test(
    messageOf(error),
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

/** Old engines never ask again for a module that they lost once, though the server has it. */
async function isLostForGood(error: unknown): Promise<boolean> {
  const [file] = /https?:\S+\.js$/.exec(messageOf(error)) ?? []
  const isThere = file && (await fetch(file).catch(() => undefined))?.ok
  if (!isThere) return false
  return import(/* @vite-ignore */ file).then(
    () => false,
    () => true,
  )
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
  if (!isReplaced && !(await isLostForGood(error))) {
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
export function watchLostFiles(): void {
  // The build's loader tells of every lost file, also of those that a tap wanted.
  window.addEventListener('vite:preloadError', ({ payload }) => onLostFile(payload, false))
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (isLostFile(reason)) onLostFile(reason, true)
  })
}
