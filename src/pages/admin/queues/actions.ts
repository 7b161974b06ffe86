import { host } from '#host'
import { confirmDialog, moderatorStyle } from '../../../components/overlays/confirmDialog'
import { type NavigationOptions, navigateTo } from '../../../core/navigation'
import type {
  AdminDeleteRequest,
  ApproveRequest,
  Id,
  ImageAudit,
  TaskId,
  VideoAudit,
  ViewStatus,
} from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { showOperationError } from '../../../core/requests/failureToasts'
import { type TextKey, text } from '../../../locales'
import { type AdminDeletePreset, taskStatusDialog } from '../../moderation'
import { askApproval, type Check, checkReviewStatus, waitWith } from './statusCheck'
import type { Action, Envelope, Selection } from './types'
import { tabViewStatus } from './viewStatus'

type Run = Action['run']
type Answer = ResponseEnvelope<TaskId>

const toastDone = () =>
  host.showToastMessage({ type: 'success', message: text('admin.operationSuccessfully') })

/** What was asked for no longer fits what the services hold. */
const isOutdated = (status: string, viewStatus?: ViewStatus) =>
  status === '55613' || (status === '55604' && viewStatus === '2')

/** One item is done with the answer; several become a task, which is followed to its end. */
async function finish({ data: taskId }: Answer, ids: Id[], taskTipsText: string): Promise<void> {
  if (ids.length < 2 || !taskId) return toastDone()
  await new Promise<void>((onClose) => taskStatusDialog.show({ taskId, taskTipsText, onClose }))
}

const pendingOf = async (selection: Selection, check?: Check, isQuiet?: boolean) => {
  if (check) return checkReviewStatus(check, selection, isQuiet)
  const goesOn = isQuiet || (await askApproval(selection.ask))
  return { ids: goesOn ? selection.ids : [], isStale: false }
}

const openOwnPage = <T>(url: string, given: Pick<NavigationOptions, 'query' | 'nextPage'>) =>
  navigateTo<T>({ packageName: 'admin', url, callback: true, ...given })

type SendApproval = (request: ApproveRequest) => Envelope<TaskId>

/** `tips` names what the progress of a task counts. */
export const approving =
  (send: SendApproval, tips: string, check?: Check): Run =>
  async (selection) => {
    const { ids, isStale } = await pendingOf(selection, check)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return isStale
    const answer = await waitWith(selection, send({ userViewStatus: viewStatus, auditIds: ids }))
    const { status, message } = answer
    if (status === '0') {
      await finish(answer, ids, tips)
      return true
    }
    const hasReason = status === '55603' || isOutdated(status, viewStatus)
    showOperationError({ status, message: hasReason ? message : '' })
    return isOutdated(status, viewStatus)
  }

type SendDeletion = (request: AdminDeleteRequest) => Envelope<TaskId>

/** For content that needs no reason to be deleted, only a second thought. */
export const deleting =
  (send: SendDeletion, question: TextKey, tips: string, check?: Check): Run =>
  async (selection) => {
    const { ids, isStale } = await pendingOf(selection, check, true)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return isStale
    if (!(await confirmDialog({ ...moderatorStyle, message: text(question) }, true))) return false
    const request: AdminDeleteRequest = {
      userViewStatus: viewStatus,
      idList: ids,
      deleteMessage: '',
      isDeleteDoEstop: 0,
      isSendMessage: 0,
      subFriendlyScore: 0,
    }
    const answer = await waitWith(selection, send(request))
    if (answer.status === '0') {
      await finish(answer, ids, tips)
      return true
    }
    showOperationError(answer)
    return isOutdated(answer.status, viewStatus)
  }

/** Opens the page that asks for a reason. */
export const deletingWithReason =
  (apiName: AdminDeletePreset['apiName'], taskTipsText: string, check?: Check): Run =>
  async (selection) => {
    const { ids, isStale } = await pendingOf(selection, check, true)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return isStale
    const nextPage: AdminDeletePreset = {
      apiName,
      selected: ids,
      showBottomBox: true,
      userViewStatus: viewStatus,
      taskTipsText,
    }
    return Boolean(await openOwnPage('/admindelete', { nextPage }))
  }

/** Others may have handled the picture since the list was loaded. */
export const openingImage =
  ({ sectionId, auditId, checkStatus }: ImageAudit, check: Check): Run =>
  async (selection) => {
    const { ids, isStale } = await checkReviewStatus(check, selection, true)
    if (!ids.length) return isStale
    const status = selection.viewStatus === '2' ? 2 : checkStatus
    return Boolean(await openOwnPage('/imagemngdetail', { query: { sectionId, auditId, status } }))
  }

export const openingVideo =
  ({ id }: VideoAudit): Run =>
  async ({ viewStatus = '0' }) => {
    const activeBarIndex = tabViewStatus.indexOf(viewStatus)
    return Boolean(await openOwnPage('/videodetail', { query: { id, activeBarIndex } }))
  }

/** What the page that handles reports hands back: done, or else what is left to be told. */
export type ReportResult = true | { failure: string }

export const handlingReports: Run = async ({ ids }) => {
  const result = await openOwnPage<ReportResult>('/reporthandle', { nextPage: ids })
  if (result === true) toastDone()
  else if (result?.failure) host.showToastMessage({ type: 'error', message: result.failure })
  return Boolean(result)
}

/** From the page of a single item. */
export const approvingOne =
  (send: SendApproval, check?: Check): Run =>
  async (selection) => {
    const { ids, isStale } = await pendingOf(selection, check)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return isStale
    const request = { userViewStatus: viewStatus, auditIds: ids }
    const { status, message } = await waitWith(selection, send(request))
    const hasReason = status === '55603' && viewStatus === '2'
    if (status === '0') toastDone()
    else showOperationError({ status, message: hasReason ? message : '' })
    return status === '0'
  }
