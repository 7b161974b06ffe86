import { watch } from 'vue'
import { debounce } from '../../core/page/timing'
import { useEventListener } from '../../core/page/useEventListener'
import { commentScrollMemoryEnabled, detailScrollTop, topicUuid } from '../../core/post'
import { appBridge } from '../bridge/appBridge'

/** Key in the app's storage. This program only writes it, other pages of the app read it. */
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

export function useReadingPosition(): void {
  function save(): void {
    if (!commentScrollMemoryEnabled.value || !topicUuid.value) return
    void appBridge.setStorage({ key: KEY, data: { [topicUuid.value]: measurePosition() } })
  }
  watch(detailScrollTop, debounce(save, 200))
  useEventListener(window, 'beforeunload', save)
}
