/*
 * Holds the names (masks) the user can comment under on the open post, and the one chosen.
 * `loadPostMaskList` fetches them and offers them to `choice`, whose refs the composer reads. A
 * post reset clears the choice, the shared request and the registered retry.
 */
import { createMaskChoice } from '../../../content/masks/maskChoice'
import { onPostReset, topicUuid } from '../../../core/post'
import type { Id } from '../../../core/records'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { currentMask, sortMaskList } from '../../../core/user/user'
import { commentApi } from '../api'
import { commentSlots } from '../slots'

const RETRY = 'getNickNameList'

const choice = createMaskChoice(() => `post ${topicUuid.value}`)
export const {
  masks: postMaskList,
  defaultId: defaultReplyMaskId,
  maskId: replyMaskId,
  wantedId: wantedReplyMaskId,
  choose: chooseReplyMask,
  findNameError,
} = choice

/**
 * Calls that come while the names are loading share this request.
 */
let pending: Promise<boolean> | undefined

onPostReset(() => {
  choice.reset()
  pending = undefined
  retryRegistry.delete(RETRY)
})

export async function loadPostMaskList(): Promise<boolean> {
  const uuid = topicUuid.value
  if (!uuid) return false
  const { status, data } = await commentApi.getPostMaskList(uuid)
  // The user may have opened another post meanwhile, whose names must not be replaced by these.
  if (uuid !== topicUuid.value) return false
  if (status !== '0' || !data) {
    retryRegistry.set(RETRY, loadPostMaskList)
    return false
  }
  retryRegistry.delete(RETRY)
  const masks = sortMaskList(data)
  choice.offer(masks, (masks.find(({ isDefault }) => isDefault) ?? masks[0])?.maskId)
  return true
}

export async function selectDefaultReplyMask(): Promise<void> {
  if (postMaskList.value.length) return
  const load = (pending ??= loadPostMaskList())
  await load
  // A post reset may have put another request here, which must stay.
  if (pending === load) pending = undefined
}

/** Id of the user's name (mask) for a comment that flies over a video. Empty if loading fails. */
export async function findBulletMaskId(): Promise<Id> {
  const hasNames = () => postMaskList.value.length > 0
  // The names are loaded here only if the host has no composer of its own.
  if (!hasNames() && !commentSlots.openHostComposer && !(await loadPostMaskList())) return ''
  return hasNames() ? replyMaskId.value : (currentMask.value.maskId ?? '')
}
