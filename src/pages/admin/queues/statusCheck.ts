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
  /** To go on with. */
  ids: Id[]
  /** When it goes no further: what the list shows although it is no longer there. */
  handled?: Id[]
}

/** Shows that an answer is on its way, as long as the moderator waits for it. */
export const waitWith = <T>({ isLeft }: Selection, answer: Promise<T>): Promise<T> =>
  withLoadingSign(answer, () => !isLeft())

/** The last decision that nobody answered: the services may have taken it all the same. */
let unheard: { check?: Check; ids: Id[] } = { ids: [] }

/** Sends a decision. If its answer gets lost, what is still open tells whether it was taken. */
export function decide(
  selection: Selection,
  ids: Id[],
  decision: Envelope<TaskId>,
  check?: Check,
): Promise<ResponseEnvelope<TaskId>> {
  if (!check) return waitWith(selection, reportToOpener(decision))
  const look = () => {
    unheard = { check, ids }
    return check({ ids, status: selection.viewStatus })
  }
  const sure = confirmChange(decision, look, (open) => !open.length)
  return waitWith(selection, reportToOpener(sure))
}

export const askApproval = (ask: Ask): Promise<boolean> =>
  ask({ message: text('admin.actionsTips'), subTitle: text('admin.confirmMessage') })

/**
 * Several moderators work on one queue: asks which of the items nobody has handled yet, and tells
 * or asks the moderator when some are gone. `isQuiet` asks nothing as long as all are there.
 */
export async function checkReviewStatus(
  check: Check,
  selection: Selection,
  isQuiet = false,
): Promise<Checked> {
  const { ids, viewStatus, ask, isLeft } = selection
  const answer = await waitWith(selection, check({ ids, status: viewStatus }))
  if (isLeft()) return { ids: [] }
  if (answer.status !== '0') {
    showOperationError(answer)
    return { ids: [] }
  }
  const open = new Set(answer.data?.map(String))
  const pending = ids.filter((id) => open.has(String(id)))
  const handled = ids.filter((id) => !open.has(String(id)))
  if (!pending.length) {
    const isOwn = unheard.check === check && ids.every((id) => unheard.ids.includes(id))
    const message = '所选内容已被其他管理员处理'
    if (isOwn) host.showToastMessage({ message: text('admin.handled') })
    else await ask({ message, hideCancelBtn: true, confirmBtnText: '知道了' })
    return { ids: [], handled }
  }
  if (handled.length) {
    const message = `其中有 ${handled.length} 条内容已处理，继续审批未处理的内容吗？`
    return (await ask({ message })) ? { ids: pending } : { ids: [], handled }
  }
  const goesOn = isQuiet || (await askApproval(ask))
  return { ids: goesOn ? pending : [] }
}
