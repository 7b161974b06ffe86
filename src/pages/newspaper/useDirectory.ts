/*
 * Holds the state of one newspaper issue's directory: its title, its layouts and the status to
 * show when there are none. `loadPaperData` fills all of it from a single answer, which it also
 * returns to the caller.
 */
import { ref } from 'vue'
import { endPageLoading } from '../../core/page/pageLoading'
import type { Id, PeriodicalDetail } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { getListLoadStatus } from '../../core/requests/listResult'
import type { PermissionKind } from '../../core/state/permission'
import { paperApi } from './api'

/**
 * Number 12 with the date '2026-05-06 10:00:00' becomes '12 2026-05-06'; a missing part is left
 * out.
 */
const issueTitle = ({ issueNo, lastUpdateDate }: Partial<PeriodicalDetail['periodical']>) =>
  `${issueNo ?? ''}${lastUpdateDate ? ` ${lastUpdateDate.split(' ')[0]}` : ''}`

export function useDirectory(periodicalId: Id) {
  const title = ref('')
  const periodical = ref<Partial<PeriodicalDetail['periodical']>>({})
  const layoutList = ref<PeriodicalDetail['layoutList']>([])
  const permission = ref<PermissionKind>('')

  let loading = false
  async function loadPaperData(): Promise<ResponseEnvelope | undefined> {
    // A call during a running request sends nothing and resolves to undefined, so callers must
    // expect that.
    if (loading) return undefined
    loading = true
    const answer = await paperApi.getPeriodicalShare(periodicalId)
    loading = false
    endPageLoading()
    title.value = ''
    const { status, data } = answer
    if (status === '0' && data) {
      if (data.periodical) {
        periodical.value = data.periodical
        title.value = issueTitle(data.periodical)
      }
      if (Array.isArray(data.layoutList)) layoutList.value = data.layoutList
    }
    // Layouts from an earlier load survive a failed one. The status is therefore set only if there
    // is still nothing to show.
    if (layoutList.value.length) permission.value = ''
    else permission.value = status === '0' ? 'nodata' : getListLoadStatus(answer)
    return answer
  }

  return { title, periodical, layoutList, permission, loadPaperData }
}
