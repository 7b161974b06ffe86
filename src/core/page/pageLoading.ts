import { onScopeDispose } from 'vue'
import { loadingPageState as state } from '../state/loadingPage'
import { networkAvailable } from '../state/network'
import { getQueryText } from './url'

/** Read once, since the address changes while the pages of a package follow each other. */
const silent = Boolean(getQueryText('noprocess'))

/** Takes away the layer that the entry page shows until the first page takes over. */
export function hideEntryLoading(): void {
  // Asked for before the mount, it would leave the reader in front of nothing.
  if (!document.getElementById('app')?.childNodes.length) return
  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
}

function show(style: 'navbar' | 'circle', header: boolean): void {
  hideEntryLoading()
  if (silent) return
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

/** The page's own files did not come: the reader can ask for them again, or leave. */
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

/** A failure goes with its page. */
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

/** The page has its answer, late or not: it shows it by itself, or what became of it. */
export function endPageLoading(): void {
  hideNavbarLoading()
  clearPageFailure()
}

/**
 * Covers the page until an answer has come that it cannot do without. Leaving uncovers it at once:
 * a late answer must not end the sign of the next page.
 */
export function usePageLoading(
  showLoading = showNavbarLoading,
): <T>(answer: Promise<T>) => Promise<T> {
  let isCovered = false
  const uncover = () => {
    if (isCovered) endPageLoading()
    isCovered = false
  }
  onScopeDispose(uncover)
  return async (answer) => {
    isCovered = true
    showLoading()
    await answer
    uncover()
    return answer
  }
}
