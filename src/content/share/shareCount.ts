import { ref } from 'vue'
import { host } from '#host'
import { postApi } from '../../core/api/postApi'
import { onPostReset, topicUuid } from '../../core/post'
import type { Id } from '../../core/records'
import { retryRegistry } from '../../core/retry/retryRegistry'

/** Null while loading: the share button then has no text. For 0 it shows "Share". */
export const shareCount = ref<number | null>(null)
onPostReset(() => {
  shareCount.value = null
})

export async function loadShareCount(uuid: Id = topicUuid.value): Promise<void> {
  if (!uuid) return
  const { status, data } = await postApi.getShareCounts(uuid)
  if (uuid !== topicUuid.value) return
  if (status === '0') shareCount.value = data?.shareCount ?? 0
  else {
    shareCount.value ??= 0
    retryRegistry.set('getShareCounts', () => loadShareCount(uuid))
  }
}

/** The response's message is shown to the user only with this status. */
const SHARE_NOTICE = 3090041

export async function reportShareAction(
  postId: Id | undefined,
  shareTo: 'OSTREL' | 'WECHAT',
): Promise<void> {
  if (!postId) return
  const { status, message } = await postApi.uploadShareAction({ postId, shareTo })
  if (Number(status) === SHARE_NOTICE && message) host.showToastMessage({ message })
  await loadShareCount(postId)
}
