import { closePage } from '../../../core/navigation'
import { storeBackData } from '../../../core/navigation/backData'
import { emojiData, floorComment, topic } from '../../../core/post'
import type { CommentRecord, EmojiItem, Post } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isFloorPage } from './state'

export interface FloorResult {
  topic?: Post | null
  currentComment?: CommentRecord | null
  isDelComment?: boolean
  /** The response that reported that the comment or its post was deleted. */
  res?: ResponseEnvelope
  emojiList?: EmojiItem[]
}

/**
 * Stores the data of the page with all replies of a comment, for the page that opened it. Call
 * this after every change, because the user can leave the page in many ways.
 */
export async function syncFloorResult(
  isDelComment?: boolean,
  res?: ResponseEnvelope,
): Promise<void> {
  if (!isFloorPage.value) return
  const result: FloorResult = {
    topic: topic.value,
    currentComment: floorComment.value,
    isDelComment,
    res,
    emojiList: emojiData.value,
  }
  await storeBackData(JSON.parse(JSON.stringify(result)))
}

export async function closeFloorPage(isDelComment?: boolean, res?: ResponseEnvelope) {
  if (!isFloorPage.value) return
  await syncFloorResult(isDelComment, res)
  // If the user has already gone back, `closePage` would close the previous page.
  if (isFloorPage.value) await closePage()
}
