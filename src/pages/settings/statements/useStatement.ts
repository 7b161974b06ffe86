/*
 * Runs a request once the component is mounted and offers the answer as refs. Status '0' fills
 * statement and empties permission; any other status does the reverse, so the two never contradict
 * each other. load is returned as well, so that the page can ask again.
 */
import { onMounted, ref, shallowRef } from 'vue'
import { endPageLoading, showNavbarLoading } from '../../../core/page/pageLoading'
import type { ResponseEnvelope } from '../../../core/requests'
import { getListLoadStatus } from '../../../core/requests/listResult'
import type { PermissionKind } from '../../../core/state/permission'

export function useStatement<T>(request: () => Promise<ResponseEnvelope<T>>) {
  const statement = shallowRef<T>()
  const permission = ref<PermissionKind>('')

  async function load(): Promise<void> {
    const answer = await request()
    endPageLoading()
    statement.value = answer.status === '0' ? answer.data : undefined
    permission.value = answer.status === '0' ? '' : getListLoadStatus(answer)
  }

  // Called during setup, so the loading display starts before the request; load ends it when the
  // answer is there.
  showNavbarLoading()
  onMounted(load)
  return { statement, permission, load }
}
