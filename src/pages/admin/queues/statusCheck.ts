import { ref } from 'vue'
import { host } from '#host'
import { reportToOpener } from '../../../core/navigation/formResponses'
import type { AuditCheckRequest, Id, TaskId } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { confirmChange } from '../../../core/requests/confirmChange'
import { showOperationError } from '../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { text } from '../../../locales'
import type { Ask, Envelope, Selection } from './types'

export type Check = (request: AuditCheckRequest) => Envelope<Id[]>

interface Checked {
  /** Items that are still pending. Empty: the action ends here. */
  ids: Id[]
  /** Items that were already handled, to be removed from the list. Only set if `ids` is empty. */
  handled?: Id[]
}

export const waitWith = <T>({ isLeft }: Selection, answer: Promise<T>): Promise<T> =>
  withLoadingSign(answer, () => !isLeft())

/** The last decision without a response. The service may have applied it nevertheless. */
let unanswered: { check?: Check; ids: Id[] } = { ids: [] }

/** If a decision gets no response, it counts as successful if none of its items is pending. */
export function decide(
  selection: Selection,
  ids: Id[],
  decision: Envelope<TaskId>,
  check?: Check,
): Promise<ResponseEnvelope<TaskId>> {
  if (!check) return waitWith(selection, reportToOpener(decision))
  const checkItems = () => {
    unanswered = { check, ids }
    return check({ ids, status: selection.viewStatus })
  }
  const confirmed = confirmChange(decision, checkItems, (open) => !open.length)
  return waitWith(selection, reportToOpener(confirmed))
}

export const askApproval = (ask: Ask): Promise<boolean> =>
  ask({ message: text('admin.actionsTips'), subTitle: text('admin.confirmMessage') })

/** Queues ignore taps during the check: it is for the items that were selected at its start. */
export const isChecking = ref(false)

/**
 * Checks which items other moderators have handled meanwhile. If any, informs the moderator or
 * asks whether to continue. `isQuiet`: no confirmation if all items are still pending.
 */
export async function checkReviewStatus(
  check: Check,
  selection: Selection,
  isQuiet = false,
): Promise<Checked> {
  const { ids, viewStatus, ask, isLeft } = selection
  isChecking.value = true
  const answer = await waitWith(selection, check({ ids, status: viewStatus }))
  isChecking.value = false
  if (isLeft()) return { ids: [] }
  if (answer.status !== '0') {
    showOperationError(answer)
    return { ids: [] }
  }
  const open = new Set(answer.data?.map(String))
  const pending = ids.filter((id) => open.has(String(id)))
  const handled = ids.filter((id) => !open.has(String(id)))
  if (!pending.length) {
    const isOwn = unanswered.check === check && ids.every((id) => unanswered.ids.includes(id))
    const message = '所选内容已被其他管理员处理'
    if (isOwn) host.showToastMessage({ message: text('admin.handled') })
    else await ask({ message, hideCancelBtn: true, confirmBtnText: '知道了' })
    return { ids: [], handled }
  }
  if (handled.length) {
    const message = `其中有 ${handled.length} 条内容已处理，继续审批未处理的内容吗？`
    return (await ask({ message })) ? { ids: pending } : { ids: [], handled }
  }
  const isConfirmed = isQuiet || (await askApproval(ask))
  return { ids: isConfirmed ? pending : [] }
}
