import type { PermissionKind } from '../../core/state/permission'

export interface ScrollContainerProps {
  /** Being there turns pull to refresh on. Resolves with `status` other than "0" on failure. */
  refreshFn?: () => unknown
  /** Loads the page before the list. */
  topFn?: () => unknown
  bottomFn?: () => unknown
  /** Pull heights from which a release loads, and the greatest one that is drawn. */
  refreshDiff?: number
  topDiff?: number
  maxTopDiff?: number
  /** The pull area tells what to do until the pull is long enough, and what then. */
  saysRelease?: boolean
  /** Distance from the end within which the next page loads. */
  bottomDiff?: number
  releaseDuration?: number
  animationDuration?: number
  /** Only its being empty matters here. */
  list?: readonly unknown[]
  hasNext?: boolean
  hasPre?: boolean
  loadingTime?: number
  hideTime?: number
  /** Milliseconds after which a load counts as over. */
  timeout?: number
  isHideBottom?: boolean
  hasBottom?: boolean
  /** Text of a failed next page; a tap on it tries again. */
  loadingError?: string
  noMoreText?: string
  permission?: PermissionKind
  errorMessage?: string
  permissionCanScroll?: boolean
  rebound?: boolean
  hasTopBanner?: boolean
  auto?: boolean
  useImgTop?: string
  topLoadType?: 'scroll' | 'checkpoint'
  bottomLoadType?: 'scroll' | 'checkpoint'
}
