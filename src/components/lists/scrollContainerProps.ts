import type { PermissionKind } from '../../core/state/permission'

export interface ScrollContainerProps {
  /** Enables pull to refresh. Resolves with a `status` other than "0" on failure. */
  refreshFn?: () => unknown
  /** Loads the entries before the first one. */
  topFn?: () => unknown
  bottomFn?: () => unknown
  /** Pixels that the user must pull the list down to call `refreshFn`. */
  refreshDiff?: number
  /** Pixels that the user must pull the list down to call `topFn`. */
  topDiff?: number
  /** Maximum height in pixels of the space that a pull opens above the list. */
  maxTopDiff?: number
  /** During a pull, a text asks the user to pull further, then to release. */
  asksToRelease?: boolean
  /** Distance from the end in pixels at which the next page loads. */
  bottomDiff?: number
  releaseDuration?: number
  animationDuration?: number
  /** Only used to detect new entries and an empty list. */
  list?: readonly unknown[]
  hasNext?: boolean
  hasPre?: boolean
  loadingTime?: number
  hideTime?: number
  /** Milliseconds after which the list stops waiting for a load. */
  timeout?: number
  isHideBottom?: boolean
  hasBottom?: boolean
  /** Text of a retry button. The parent sets it only after the next page has failed to load. */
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
