import { onScopeDispose } from 'vue'
import { loadingPageState as state } from '../state/loadingPage'
import { networkAvailable } from '../state/network'
import { getQueryText } from './url'

/** `noprocess` in the first URL turns the loading view off. Read it once: later URLs lack it. */
const isTurnedOff = Boolean(getQueryText('noprocess'))

export function hideEntryLoading(): void {
  // Keep the HTML page's loading view until the first page is rendered: the screen would be empty.
  if (!document.getElementById('app')?.childNodes.length) return
  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
}

function show(style: 'navbar' | 'circle', header: boolean): void {
  hideEntryLoading()
  if (isTurnedOff) return
  state.visible = true
  if (header) state.headerVisible = true
  state.style = style
}

function hide(header: boolean): void {
  hideEntryLoading()
  if (!state.hideable) return
  state.visible = false
  if (header) state.headerVisible = false
  state.style = ''
}

export const showNavbarLoading = () => show('navbar', true)
export const showNavbarCircleLoading = () => show('circle', true)
export const showCircleLoading = () => show('circle', false)
export const hideNavbarLoading = () => hide(true)
export const hideNavbarCircleLoading = () => hide(true)
export const hideCircleLoading = () => hide(false)

export function showPageFailure(): void {
  hideEntryLoading()
  const failure = networkAvailable.value ? 'timeout' : 'netWorkError'
  Object.assign(state, {
    visible: true,
    headerVisible: true,
    failed: true,
    hideable: false,
    failure,
  })
}

export function clearPageFailure(): void {
  if (!state.failed) return
  const failure = 'timeout'
  Object.assign(state, {
    visible: false,
    headerVisible: false,
    failed: false,
    hideable: true,
    failure,
  })
}

/** Call this as soon as the page can show its data or its own error message. */
export function endPageLoading(): void {
  hideNavbarLoading()
  clearPageFailure()
}

/** A page and a part of it can cover the page at the same time. */
const covers = new Set<() => void>()

/**
 * Returns a function that covers the page with a loading view until a response arrives. Leaving the
 * page removes it at once, as a late response must not remove the loading view of the next page.
 */
export function usePageLoading(
  showLoading = showNavbarLoading,
): <T>(response: Promise<T>) => Promise<T> {
  const uncover = () => {
    if (covers.delete(uncover) && !covers.size) endPageLoading()
  }
  onScopeDispose(uncover)
  return async (response) => {
    covers.add(uncover)
    showLoading()
    await response
    uncover()
    return response
  }
}
