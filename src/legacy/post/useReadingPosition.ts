import { watch } from 'vue'
import { debounce } from '../../core/page/timing'
import { useEventListener } from '../../core/page/useEventListener'
import { commentScrollMemoryEnabled, detailScrollTop, topicUuid } from '../../core/post'
import { appBridge } from '../bridge/appBridge'

/** Storage key of the reading position, from which other older pages load the comments. */
const KEY = 'postHotScrollInfo'

interface Position {
  commentId?: string
  /** The comment's distance from the screen's top. Without `commentId`: the scroll position. */
  scroll: number
}

const topOf = (element: Element) => element.getBoundingClientRect().top

function measurePosition(): Position {
  const area = document.querySelector('.scroll.comment .comment-wrap')
  const rows = Array.from(area?.querySelectorAll<HTMLElement>('[data-comment-id]') ?? [])
  if (!area || topOf(area) > 0 || !rows.length) return { scroll: detailScrollTop.value }
  const below = rows.findIndex((row) => topOf(row) >= 0)
  const row = rows[Math.max(0, (below < 0 ? rows.length : below) - 1)]
  return { commentId: row.dataset.commentId, scroll: topOf(row) }
}

/**
 * Stores how far the user has read, but only after the page has scrolled to a linked or newly sent
 * comment. All other users start with the first comment again.
 */
export function useReadingPosition(): void {
  function save(): void {
    if (!commentScrollMemoryEnabled.value || !topicUuid.value) return
    void appBridge.setStorage({ key: KEY, data: { [topicUuid.value]: measurePosition() } })
  }
  watch(detailScrollTop, debounce(save, 200))
  useEventListener(window, 'beforeunload', save)
}
