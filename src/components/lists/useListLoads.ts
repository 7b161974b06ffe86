/*
 * Runs the loads of a scroll container: refresh and earlier entries at the top, the next page at
 * the bottom. A pull opens the area with `topBack`, whose callback starts the load; `runTop` then
 * shows texts and ends in `finishTop`, which clears the loading flags and closes the area. Both
 * kinds of load share `isLoading` and are given up after `props.timeout`.
 */
import { onScopeDispose, type Ref, ref } from 'vue'
import { networkAvailable } from '../../core/state/network'
import { text as textOf } from '../../locales'
import { LOADING_TIMEOUT, SLOW_LOADING_DELAY } from '../loadingTimes'
import type { ScrollContainerProps } from './scrollContainerProps'

type Props = ScrollContainerProps &
  Required<
    Pick<
      ScrollContainerProps,
      'animationDuration' | 'hideTime' | 'loadingTime' | 'refreshDiff' | 'timeout'
    >
  >

const hasFailed = (response: unknown): boolean => {
  const status = (response as { status?: unknown } | null | undefined)?.status
  // A response without a status counts as success while the network is available.
  return Boolean(status && status !== '0') || !networkAvailable.value
}

export function useListLoads(props: Props, isForbidden: Ref<boolean>) {
  /** Height in pixels of the pull area: the space that a pull opens above the list. */
  const diff = ref(0)
  /** After a pull, true until the pull area is closed again. Meanwhile the user can't pull. */
  const startAnimate = ref(false)
  const animationTime = ref(0)
  const isLoading = ref(false)
  const isTopLoading = ref(false)
  const isBottomLoading = ref(false)
  const text = ref('')
  const topShowCircle = ref(true)

  let areaTimer = 0
  let openCount = 0

  // Animates the area to `height`, then calls `then`, which returns whether a load has started.
  // Only closing, with height 0, lets the user pull again.
  function topBack(height: number, then?: () => boolean, duration = props.animationDuration): void {
    if (height) openCount++
    startAnimate.value = true
    animationTime.value = duration
    diff.value = height
    window.clearTimeout(areaTimer)
    areaTimer = window.setTimeout(() => {
      if (!height) startAnimate.value = false
      // If the load has not started, nothing else closes the area.
      if (then && !then()) topBack(0)
    }, duration)
  }

  function setLoading(): void {
    window.setTimeout(() => {
      isLoading.value = false
      isBottomLoading.value = false
      isTopLoading.value = false
      window.setTimeout(() => {
        // A top load that has started meanwhile controls the circle itself.
        if (!isTopLoading.value) topShowCircle.value = true
      }, props.hideTime)
    }, props.loadingTime)
  }

  function finishTop(delay = props.hideTime): void {
    const openCountAtStart = openCount
    window.setTimeout(() => {
      setLoading()
      // If the area was opened again during the delay, closing it now would interrupt the newer
      // pull.
      if (openCountAtStart === openCount) topBack(0)
    }, delay)
  }

  function showTopError(): void {
    text.value = textOf('common.refreshing-error')
    topShowCircle.value = false
  }

  let stopTopTexts = () => {}

  async function runTop(load: () => unknown): Promise<void> {
    text.value = ''
    topShowCircle.value = true
    isLoading.value = true
    isTopLoading.value = true
    stopTopTexts()
    let hasTimedOut = false
    // These timers only change the text: the load goes on, and a success after the error text
    // still clears it.
    const timers = [
      window.setTimeout(() => {
        text.value = textOf('common.waiting-refreshing')
      }, SLOW_LOADING_DELAY),
      window.setTimeout(showTopError, LOADING_TIMEOUT),
    ]
    const stopTexts = () => timers.forEach(window.clearTimeout)
    stopTopTexts = stopTexts
    const timeoutTimer = window.setTimeout(() => {
      hasTimedOut = true
      stopTexts()
      finishTop()
    }, props.timeout)
    const response = await load()
    // `finishTop` has already run at the timeout. A second run could reset the flags of a newer
    // load.
    if (hasTimedOut) return
    window.clearTimeout(timeoutTimer)
    stopTexts()
    const failed = hasFailed(response)
    if (failed) showTopError()
    else text.value = ''
    // Keeps the error readable for two seconds before the area closes.
    finishTop(failed ? 2000 : undefined)
  }

  function reflesh(): boolean {
    // Checks only top loads, so a refresh can start while the next page is loading.
    if (isForbidden.value || !props.refreshFn || isTopLoading.value) return false
    void runTop(props.refreshFn)
    return true
  }

  function loadTopMore(origin?: 'checkpoint'): boolean {
    if (isForbidden.value || !props.topFn || !props.hasPre || isLoading.value) return false
    // No pull has opened the area for a checkpoint, so make room for the loading sign here.
    if (origin) diff.value = props.refreshDiff
    void runTop(props.topFn)
    return true
  }

  let lastBottomCall = Number.NEGATIVE_INFINITY

  /** Scrolling calls this often, so calls within 500 ms are ignored, except for taps on "retry". */
  async function loadBottomMore(origin?: 'tap'): Promise<void> {
    // After an accepted call at 1000 ms, one at 1300 is ignored and one at 1600 passes, since
    // ignored calls don't move the mark.
    if (isForbidden.value || (!origin && performance.now() - lastBottomCall < 500)) return
    lastBottomCall = performance.now()
    if (!props.bottomFn || !props.hasNext || isLoading.value) return
    isLoading.value = true
    isBottomLoading.value = true
    let hasTimedOut = false
    const timeoutTimer = window.setTimeout(() => {
      hasTimedOut = true
      setLoading()
    }, props.timeout)
    await props.bottomFn()
    window.clearTimeout(timeoutTimer)
    if (!hasTimedOut) setLoading()
  }

  onScopeDispose(() => {
    window.clearTimeout(areaTimer)
    stopTopTexts()
  })

  return {
    diff,
    startAnimate,
    animationTime,
    isLoading,
    isTopLoading,
    isBottomLoading,
    text,
    topShowCircle,
    topBack,
    reflesh,
    loadTopMore,
    loadBottomMore,
  }
}
