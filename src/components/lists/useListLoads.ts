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

const hasFailed = (answer: unknown): boolean => {
  const status = (answer as { status?: unknown } | null | undefined)?.status
  return Boolean(status && status !== '0') || !networkAvailable.value
}

/** The three loads of a scroll container and the pull area that shows two of them. */
export function useListLoads(props: Props, isForbidden: Ref<boolean>) {
  /** Height of the pull area. */
  const diff = ref(0)
  const startAnimate = ref(false)
  const animationTime = ref(0)
  const isLoading = ref(false)
  const isTopLoading = ref(false)
  const isBottomLoading = ref(false)
  const text = ref('')
  const topShowCircle = ref(true)

  // The pull area. An opened one stays open, and blocks pulling, until it is closed again.

  let areaTimer = 0
  let opened = 0

  function topBack(height: number, then?: () => boolean, duration = props.animationDuration): void {
    if (height) opened++
    startAnimate.value = true
    animationTime.value = duration
    diff.value = height
    window.clearTimeout(areaTimer)
    areaTimer = window.setTimeout(() => {
      if (!height) startAnimate.value = false
      // What the pull asked for may be refused meanwhile; nobody else would close the area then.
      if (then && !then()) topBack(0)
    }, duration)
  }

  function setLoading(): void {
    window.setTimeout(() => {
      isLoading.value = false
      isBottomLoading.value = false
      isTopLoading.value = false
      window.setTimeout(() => {
        if (!isTopLoading.value) topShowCircle.value = true
      }, props.hideTime)
    }, props.loadingTime)
  }

  function finishTop(delay = props.hideTime): void {
    const mine = opened
    window.setTimeout(() => {
      setLoading()
      if (mine === opened) topBack(0)
    }, delay)
  }

  // Loads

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
    let over = false
    const timers = [
      window.setTimeout(() => {
        text.value = textOf('common.waiting-refreshing')
      }, SLOW_LOADING_DELAY),
      window.setTimeout(showTopError, LOADING_TIMEOUT),
    ]
    const stopTexts = () => timers.forEach(window.clearTimeout)
    stopTopTexts = stopTexts
    const timeOut = window.setTimeout(() => {
      over = true
      stopTexts()
      finishTop()
    }, props.timeout)
    const answer = await load()
    if (over) return
    window.clearTimeout(timeOut)
    stopTexts()
    const failed = hasFailed(answer)
    if (failed) showTopError()
    else text.value = ''
    finishTop(failed ? 2000 : undefined)
  }

  /** Each load answers whether it has started. */
  function reflesh(): boolean {
    if (isForbidden.value || !props.refreshFn || isTopLoading.value) return false
    void runTop(props.refreshFn)
    return true
  }

  function loadTopMore(origin?: 'checkpoint'): boolean {
    if (isForbidden.value || !props.topFn || !props.hasPre || isLoading.value) return false
    if (origin) diff.value = props.refreshDiff
    void runTop(props.topFn)
    return true
  }

  let lastBottomCall = Number.NEGATIVE_INFINITY

  /** Scrolling asks again and again; a tap on the retry text is meant each time. */
  async function loadBottomMore(origin?: 'tap'): Promise<void> {
    if (isForbidden.value || (!origin && performance.now() - lastBottomCall < 500)) return
    lastBottomCall = performance.now()
    if (!props.bottomFn || !props.hasNext || isLoading.value) return
    isLoading.value = true
    isBottomLoading.value = true
    let over = false
    const timeOut = window.setTimeout(() => {
      over = true
      setLoading()
    }, props.timeout)
    await props.bottomFn()
    window.clearTimeout(timeOut)
    if (!over) setLoading()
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
