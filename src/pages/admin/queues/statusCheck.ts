import type { AuditCheckRequest, Id } from '../../../core/records'
import { showOperationError } from '../../../core/requests/failureToasts'
import { showWait } from '../../../core/requests/showWait'
import { text } from '../../../locales'
import type { Ask, Envelope, Selection } from './types'

export type Check = (request: AuditCheckRequest) => Envelope<Id[]>

interface Checked {
  /** To go on with. */
  ids: Id[]
  /** Others were faster: the list shows what is no longer there. */
  isStale: boolean
}

/** Shows that an answer is on its way, as long as the moderator waits for it. */
export const waitWith = <T>({ isLeft }: Selection, answer: Promise<T>): Promise<T> =>
  showWait(answer, () => !isLeft())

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
  if (isLeft()) return { ids: [], isStale: false }
  if (answer.status !== '0') {
    showOperationError(answer)
    return { ids: [], isStale: false }
  }
  const open = new Set(answer.data?.map(String))
  const pending = ids.filter((id) => open.has(String(id)))
  const handled = ids.length - pending.length
  if (!pending.length) {
    const message = '所选内容已被其他管理员处理'
    await ask({ message, hideCancelBtn: true, confirmBtnText: '知道了' })
    return { ids: [], isStale: true }
  }
  if (handled) {
    const message = `其中有 ${handled} 条内容已处理，继续审批未处理的内容吗？`
    return (await ask({ message })) ? { ids: pending, isStale: false } : { ids: [], isStale: true }
  }
  const goesOn = isQuiet || (await askApproval(ask))
  return { ids: goesOn ? pending : [], isStale: false }
}
