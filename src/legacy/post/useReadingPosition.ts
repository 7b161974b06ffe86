import { watch } from 'vue'
import { debounce } from '../../core/page/timing'
import { useEventListener } from '../../core/page/useEventListener'
import { commentScrollMemoryEnabled, detailScrollTop, topicUuid } from '../../core/post'
import { appBridge } from '../bridge/appBridge'

/** The app's other older pages ask for a post's comments from this one on. */
const KEY = 'postHotScrollInfo'

interface Position {
  commentId?: string
  /** Of the comment's upper edge on the screen, or else of the whole page. */
  scroll: number
}

const topOf = (element: Element) => element.getBoundingClientRect().top

/** The comment under the upper edge of the screen. */
function measurePosition(): Position {
  const area = document.querySelector('.scroll.comment .comment-wrap')
  const rows = Array.from(area?.querySelectorAll<HTMLElement>('[data-comment-id]') ?? [])
  if (!area || topOf(area) > 0 || !rows.length) return { scroll: detailScrollTop.value }
  const below = rows.findIndex((row) => topOf(row) >= 0)
  const row = rows[Math.max(0, (below < 0 ? rows.length : below) - 1)]
  return { commentId: row.dataset.commentId, scroll: topOf(row) }
}

/** Who was sent to a comment and reads on from there is remembered where they are. */
export function useReadingPosition(): void {
  function save(): void {
    if (!commentScrollMemoryEnabled.value || !topicUuid.value) return
    void appBridge.setStorage({ key: KEY, data: { [topicUuid.value]: measurePosition() } })
  }
  watch(detailScrollTop, debounce(save, 200))
  useEventListener(window, 'beforeunload', save)
}
