/*
 * Loads one item for a detail page and splits the answer into three refs: the item, a permission
 * kind and a failure text. `load` can run again and leaves the old item in place until the new
 * answer arrives.
 */
import { ref, shallowRef } from 'vue'
import { usePageLoading } from '../../../core/page/pageLoading'
import { getListLoadStatus } from '../../../core/requests/listResult'
import type { PermissionKind } from '../../../core/state/permission'
import type { Envelope } from '../queues/types'

export function useReviewItem<T>(request: () => Envelope<T | undefined>) {
  const item = shallowRef<T>()
  const permission = ref<PermissionKind>('')
  const failureText = ref('')
  const coverUntil = usePageLoading()

  async function load(): Promise<void> {
    permission.value = ''
    const answer = await coverUntil(request())
    item.value = answer.status === '0' ? answer.data : undefined
    // An answer with status "0" but no data also gets a permission kind, while its failure text
    // stays empty.
    if (!item.value) permission.value = getListLoadStatus(answer)
    failureText.value = answer.status === '0' ? '' : (answer.message ?? '')
  }

  return { item, permission, failureText, load }
}
