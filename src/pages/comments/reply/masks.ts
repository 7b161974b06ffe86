import { ref } from 'vue'
import { onPostReset, replyMaskId, topicUuid } from '../../../core/post'
import type { Mask } from '../../../core/records'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { sortMaskList } from '../../../core/user/user'
import { commentApi } from '../api'

export { replyMaskId }

const RETRY = 'getNickNameList'

/** Masks that the reader may write under here; each post has its own. */
export const postMaskList = ref<Mask[]>([])

onPostReset(() => {
  postMaskList.value = []
  replyMaskId.value = ''
  retryRegistry.delete(RETRY)
})

export async function loadPostMaskList(): Promise<void> {
  const uuid = topicUuid.value
  if (!uuid) return
  const { status, data } = await commentApi.getPostMaskList(uuid)
  if (uuid !== topicUuid.value) return
  if (status !== '0' || !data) {
    retryRegistry.set(RETRY, loadPostMaskList)
    return
  }
  retryRegistry.delete(RETRY)
  postMaskList.value = sortMaskList(data)
  const masks = postMaskList.value
  if (masks.some(({ maskId }) => maskId === replyMaskId.value)) return
  replyMaskId.value = (masks.find(({ isDefault }) => isDefault) ?? masks[0])?.maskId ?? ''
}

export async function selectDefaultReplyMask(): Promise<void> {
  if (!replyMaskId.value) await loadPostMaskList()
}
