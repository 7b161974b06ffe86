/*
 * Builds the actions that moderators run on selected items. Most first find out which items are
 * still open, then send a request or open a page for the decision, and finally show the outcome. A
 * run resolves to the handled ids, to an empty array if the items turned out to be outdated or a
 * page reported a failure, or to undefined if nothing was decided. The selection's `viewStatus`
 * tells the service which tab the items come from; actions that send it do nothing without it.
 */
import { host } from '#host'
import { confirmDialog, moderatorStyle } from '../../../components/overlays/confirmDialog'
import { type NavigationOptions, navigateTo } from '../../../core/navigation'
import { pendingResponse } from '../../../core/navigation/formResponses'
import { untilVisible } from '../../../core/page/visibility'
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
import { askApproval, type Check, checkReviewStatus, decide, waitWith } from './statusCheck'
import type { Action, Envelope, Selection } from './types'
import { tabViewStatus } from './viewStatus'

type Run = Action['run']
type Answer = ResponseEnvelope<TaskId>

const toastDone = () =>
  host.showToastMessage({ type: 'success', message: text('admin.operationSuccessfully') })

/**
 * The items have changed since the list was loaded, so it must be reloaded. "55604" means this only
 * on the tab of rejected items ("2").
 */
const isOutdated = (status: string, viewStatus?: ViewStatus) =>
  status === '55613' || (status === '55604' && viewStatus === '2')

/** Several items are handled by a task of the service. Shows its progress until it has finished. */
async function finish({ data: taskId }: Answer, ids: Id[], taskTipsText: string): Promise<void> {
  // `ids` holds only the items that were sent. If three are selected and two were already handled,
  // one id remains and a toast is enough.
  if (ids.length < 2 || !taskId) return toastDone()
  await new Promise<void>((onClose) => taskStatusDialog.show({ taskId, taskTipsText, onClose }))
}

/**
 * Returns the ids that are still to be decided about. Without `check` there is nothing to compare
 * with, so the whole selection is kept, or nothing if the moderator declines. `handled` is then
 * missing, and callers return undefined. `isQuiet` skips the approval question for actions that
 * ask in their own way.
 */
const pendingOf = async (selection: Selection, check?: Check, isQuiet?: boolean) => {
  if (check) return checkReviewStatus(check, selection, isQuiet)
  const goesOn = isQuiet || (await askApproval(selection.ask))
  return { ids: goesOn ? selection.ids : [] }
}

/** Result of the report page. If `failure` is empty, that page has already shown the outcome. */
export type ReportResult = true | { failure: string }

/**
 * Shows nothing without a result, which means that the page was left without a decision.
 */
function showReportResult(result?: ReportResult): void {
  if (result === true) toastDone()
  else if (result?.failure) host.showToastMessage({ type: 'error', message: result.failure })
}

/**
 * Also compared in `handlePageResult`: only this page leaves its success or error toast to the
 * code here.
 */
const REPORT_PAGE = '/reporthandle'

/** Items that the moderator decides about on another page, such as the form for deletions. */
export interface Decision {
  url: string
  ids: Id[]
}

/**
 * Handles the result of the page at `url`. If the moderator left that page while its request was
 * pending, waits for the response.
 */
export const handlePageResult =
  (url: string, result: unknown): Run =>
  async (selection) => {
    // Must come before the checks below, since a result that is still pending has no status of its
    // own yet.
    const answer = await waitWith(selection, pendingResponse(result))
    if (url === REPORT_PAGE) showReportResult(result as ReportResult | undefined)
    // The report page answers with `true`, other pages with a response. A result such as `{
    // failure: '' }` is neither, so it leads to an empty array, and no result at all leads to
    // undefined.
    if (result === true || answer?.status === '0') return selection.ids
    return result ? [] : undefined
  }

async function decideOnPage(
  selection: Selection,
  url: string,
  options: Pick<NavigationOptions, 'query' | 'nextPage'>,
): Promise<Id[] | undefined> {
  // In native apps, a post that was opened just before the action may cover this page.
  await untilVisible()
  // Together with the page's result, the url and the ids are what `handlePageResult` works with.
  const about = { decision: { url, ids: selection.ids } satisfies Decision }
  const result = await navigateTo({ packageName: 'admin', url, callback: true, about, ...options })
  return handlePageResult(url, result)(selection)
}

type SendApproval = (request: ApproveRequest) => Envelope<TaskId>

/** `tips`: label of the progress dialog's counter of finished items, such as "通过主题数". */
export const approving =
  (send: SendApproval, tips: string, check?: Check): Run =>
  async (selection) => {
    // Asks the moderator too, so an empty `ids` can mean that others handled the items or that the
    // moderator declined. `handled` tells these cases apart.
    const { ids, handled } = await pendingOf(selection, check)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return handled
    const request = { userViewStatus: viewStatus, auditIds: ids }
    // The check is passed on because a request without a response may still have reached the
    // service. A second check can then settle the outcome.
    const answer = await decide(selection, ids, send(request), check)
    const { status, message } = answer
    if (status === '0') {
      await finish(answer, ids, tips)
      // Returns the whole selection, not only what was sent. If "2" of "1", "2" and "3" was
      // already handled, "1" and "3" are sent but three ids are returned.
      return selection.ids
    }
    // The service's message is shown only for these statuses. For others it is blanked, so that a
    // general text appears.
    const hasReason = status === '55603' || isOutdated(status, viewStatus)
    showOperationError({ status, message: hasReason ? message : '' })
    return isOutdated(status, viewStatus) ? [] : undefined
  }

type SendDeletion = (request: AdminDeleteRequest) => Envelope<TaskId>

/**
 * Deletes after a simple confirmation, without a form for the reason.
 */
export const deleting =
  (send: SendDeletion, question: TextKey, tips: string, check?: Check): Run =>
  async (selection) => {
    // Quiet, because the confirmation below already asks. It comes after the check, so nobody has
    // to confirm a deletion with no open items left.
    const { ids, handled } = await pendingOf(selection, check, true)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return handled
    if (!(await confirmDialog({ ...moderatorStyle, message: text(question) }, true)))
      return undefined
    const request: AdminDeleteRequest = {
      userViewStatus: viewStatus,
      idList: ids,
      deleteMessage: '',
      isDeleteDoEstop: 0,
      isSendMessage: 0,
      subFriendlyScore: 0,
    }
    const answer = await decide(selection, ids, send(request), check)
    if (answer.status === '0') {
      await finish(answer, ids, tips)
      return selection.ids
    }
    // Passes on the full answer. Unlike after an approval, the service's message is kept for each
    // status.
    showOperationError(answer)
    return isOutdated(answer.status, viewStatus) ? [] : undefined
  }

/**
 * Sends no request itself. The form at `/admindelete` gets the name of the API method and the open
 * ids, and its result decides what the run returns.
 */
export const deletingWithReason =
  (apiName: AdminDeletePreset['apiName'], taskTipsText: string, check?: Check): Run =>
  async (selection) => {
    const { ids, handled } = await pendingOf(selection, check, true)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return handled
    const nextPage: AdminDeletePreset = {
      apiName,
      selected: ids,
      showBottomBox: true,
      userViewStatus: viewStatus,
      taskTipsText,
    }
    return decideOnPage(selection, '/admindelete', { nextPage })
  }

export const openingImage =
  ({ sectionId, auditId, checkStatus }: ImageAudit, check: Check): Run =>
  async (selection) => {
    // `viewStatus` isn't required here, so images in the tab of waiting items can be opened as
    // well.
    const { ids, handled } = await checkReviewStatus(check, selection, true)
    if (!ids.length) return handled
    // On the tab of rejected items the tab decides, whatever status the image itself carries.
    const status = selection.viewStatus === '2' ? 2 : checkStatus
    const query = { sectionId, auditId, status }
    return decideOnPage(selection, '/imagemngdetail', { query })
  }

export const openingVideo =
  ({ id }: VideoAudit): Run =>
  async (selection) => {
    // The page expects the position of the tab rather than its status. Without a status, the
    // position of "0" is used.
    const query = { id, activeBarIndex: tabViewStatus.indexOf(selection.viewStatus ?? '0') }
    return decideOnPage(selection, '/videodetail', { query })
  }

/**
 * Reports have no status check. The page receives the bare array of ids.
 */
export const handlingReports: Run = (selection) =>
  decideOnPage(selection, REPORT_PAGE, { nextPage: selection.ids })

/** Approves the single item that a detail page shows. */
export const approvingOne =
  (send: SendApproval, check?: Check): Run =>
  async (selection) => {
    const { ids, handled } = await pendingOf(selection, check)
    const { viewStatus } = selection
    if (!ids.length || !viewStatus) return handled
    const request = { userViewStatus: viewStatus, auditIds: ids }
    const { status, message } = await decide(selection, ids, send(request), check)
    // Narrower than in `approving`: "55603" shows the service's message only on the tab of
    // rejected items.
    const hasReason = status === '55603' && viewStatus === '2'
    if (status === '0') toastDone()
    else showOperationError({ status, message: hasReason ? message : '' })
    // Outdated items lead to undefined here, not to an empty array as in `approving`.
    return status === '0' ? ids : undefined
  }
