/*
 * Drives the header of a pull to refresh: `beforeRefresh` opens it, runs the parent's `refresh`,
 * and closes it on success or shows an error for two seconds. One named timer each serves the slow
 * text, the timeout and the closing. A refresh that times out keeps `loading` true until its
 * response arrives, so a second one can't overlap it.
 */
import { onBeforeUnmount, onMounted, reactive, useTemplateRef } from 'vue'
import type { ResponseEnvelope } from '../../../core/requests/types'
import { DATA_REFRESH_EVENT, eventBus } from '../../../core/state/events'
import { text } from '../../../locales'
import { LOADING_TIMEOUT, SLOW_LOADING_DELAY } from '../../loadingTimes'
import type { ListPosition } from './listPosition'

export interface EboRefreshOptions {
  refresh?: () => Promise<ResponseEnvelope | undefined> | undefined
  refreshTimeoutFn?: () => void
  /** Scroll to the top and refresh when the native app that contains this page requests it. */
  useBackRefresh?: boolean
}

const TIMINGS = { showText: SLOW_LOADING_DELAY, timeout: LOADING_TIMEOUT, reset: 2000 }

export function useEboRefresh(options: EboRefreshOptions) {
  const eboRef = useTemplateRef<{ getListPosition(): ListPosition; scrollToTop(): void }>('eboRef')
  const refreshData = reactive({
    text: '',
    show: false,
    fail: false,
    timeout: false,
    loading: false,
  })
  const timers: Partial<Record<keyof typeof TIMINGS, number>> = {}

  const start = (name: keyof typeof TIMINGS, run: () => void) => {
    window.clearTimeout(timers[name])
    timers[name] = window.setTimeout(run, TIMINGS[name])
  }
  const stopTimers = () => Object.values(timers).forEach(window.clearTimeout)

  // Unlike `refreshData.timeout`, which `close` resets after two seconds, this stays true until
  // the next refresh starts.
  let hasTimedOut = false

  function close(): void {
    Object.assign(refreshData, { text: '', show: false, fail: false, timeout: false })
  }

  function fail(): void {
    // Otherwise the slow text could replace the error, or the timeout could report a second
    // failure.
    stopTimers()
    refreshData.text = text('common.refreshing-error')
    refreshData.fail = true
    start('reset', close)
  }

  async function beforeRefresh(): Promise<void> {
    if (refreshData.loading) {
      // The refresh that timed out is still pending, so this pull starts no other. Close the header
      // that the pull has opened.
      if (hasTimedOut && !refreshData.fail) refreshData.show = false
      return
    }
    // A `reset` timer left from an earlier failure would close the header of this refresh.
    stopTimers()
    Object.assign(refreshData, { loading: true, show: true, text: '', fail: false, timeout: false })
    hasTimedOut = false
    start('showText', () => {
      refreshData.text = text('common.loadingText')
    })
    start('timeout', () => {
      hasTimedOut = true
      fail()
      refreshData.timeout = true
      options.refreshTimeoutFn?.()
    })
    const response = await options.refresh?.()
    refreshData.loading = false
    // The timeout has already shown the error, and its `reset` timer closes the header.
    if (hasTimedOut) return
    // No response at all, or no `refresh` option, also counts as a failure.
    if (response?.status !== '0') return fail()
    stopTimers()
    close()
  }

  let stopListening = () => {}
  onMounted(() => {
    stopListening = eventBus.on(DATA_REFRESH_EVENT, () => {
      if (!options.useBackRefresh) return
      eboRef.value?.scrollToTop()
      void beforeRefresh()
    })
  })
  onBeforeUnmount(() => {
    stopListening()
    stopTimers()
  })

  return { eboRef, refreshData, beforeRefresh }
}
