import { host } from '#host'
import type { AuditCheckRequest, Id } from '../../../core/records'
import { text } from '../../../locales'
import type { Ask, Envelope, Selection } from './types'

export type Check = (request: AuditCheckRequest) => Envelope<Id[]>

interface Checked {
  /** To go on with. */
  ids: Id[]
  /** Others were faster: the list shows what is no longer there. */
  isStale: boolean
}

export const askApproval = (ask: Ask): Promise<boolean> =>
  ask({ message: text('admin.actionsTips'), subTitle: text('admin.confirmMessage') })

/**
 * Several moderators work on one queue: asks which of the items nobody has handled yet, and tells
 * or asks the moderator when some are gone. `isQuiet` asks nothing as long as all are there.
 */
export async function checkReviewStatus(
  check: Check,
  { ids, viewStatus, ask, isLeft }: Selection,
  isQuiet = false,
): Promise<Checked> {
  const { status, message, data } = await check({ ids, status: viewStatus })
  if (isLeft()) return { ids: [], isStale: false }
  if (status !== '0') {
    host.showToastMessage({ type: 'error', message: message || text('admin.operationFailed') })
    return { ids: [], isStale: false }
  }
  const open = new Set(data?.map(String))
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
