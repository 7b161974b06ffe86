/*
 * Holds the state of the report page and sends the report. `initReport` fills the shared
 * `reportState` from the URL and loads the reasons if there are none yet. `sendReport` then picks
 * the target by the first id that is set and shapes the reason for it.
 */
import { reactive } from 'vue'
import { type BarrageReportBody, postApi, type ReportBody } from '../../../core/api/postApi'
import { getQueryText, type Query } from '../../../core/page/url'
import type { Id, ReportReason } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { showResponseError } from '../../../core/requests/failureToasts'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { reasonTagApi } from '../api'

export const OTHER = 'other'

interface Report {
  optionId: Id
  reason: string
  uuid: Id
  commentId: Id
  replyId: Id
  bulletId: Id
  messageBoardId: Id
}

interface ReportTarget {
  name: 'uuid' | 'commentId' | 'replyId' | 'bulletId' | 'messageBoardId'
  send: (id: Id, body: ReportBody, postId: Id) => Promise<ResponseEnvelope<null>>
}

/**
 * `name` is the URL parameter with the item's id. The URL of a comment or reply can also contain
 * the id of its post, so the first parameter found in this order counts.
 */
const targets: ReportTarget[] = [
  {
    name: 'messageBoardId',
    // This request takes a list of option ids as strings, and the reason under another name.
    send: (messageBoardId, { optionId, reason }) =>
      postApi.spaceDenounce({
        messageBoardId,
        otherReason: reason ?? '',
        optionIdList: optionId ? [String(optionId)] : [],
      }),
  },
  { name: 'replyId', send: (replyId, body) => postApi.reportReply({ ...body, replyId }) },
  { name: 'commentId', send: (commentId, body) => postApi.reportComment({ ...body, commentId }) },
  {
    name: 'bulletId',
    // Needs the id of the post as well, which is why `send` has a third parameter.
    send(barrageId, { optionId, reason }, postId) {
      // Sends either the option or the written reason, never both.
      const why: Partial<BarrageReportBody> = optionId
        ? { optionIds: [optionId] }
        : { otherReason: reason ?? '' }
      return postApi.reportSubtitleNew({ postId, barrageId, ...why })
    },
  },
  { name: 'uuid', send: (postId, body) => postApi.reportPost({ ...body, postId }) },
]

const emptyReport = (): Report => ({
  optionId: '',
  reason: '',
  uuid: '',
  commentId: '',
  replyId: '',
  bulletId: '',
  messageBoardId: '',
})

/**
 * `reasonList` is not part of `emptyReport`, so it survives the reset in `initReport` and is not
 * loaded again for the next report.
 */
export const reportState = reactive({ ...emptyReport(), reasonList: [] as ReportReason[] })

export async function initReport(query: Query): Promise<void> {
  // Clears the option and text of the previous report, as the state outlives the page.
  Object.assign(reportState, emptyReport())
  for (const { name } of targets) reportState[name] = getQueryText(name, query)
  if (!reportState.reasonList.length) await loadReasons()
}

async function loadReasons(): Promise<void> {
  const response = await reasonTagApi.getReportReasons()
  if (response.status === '0') reportState.reasonList = response.data ?? []
  else {
    showResponseError(response)
    retryRegistry.set('getReportReasons', loadReasons)
  }
}

/**
 * Returns undefined, without a request, if the report has no id.
 */
export function sendReport(report: Report): Promise<ResponseEnvelope<null>> | undefined {
  const target = targets.find(({ name }) => report[name])
  const { optionId, reason, uuid } = report
  // "other" is sent as an empty option with the written text. For a listed option the text is
  // dropped, even if the user typed some before.
  const body = optionId === OTHER ? { optionId: '' as const, reason } : { optionId, reason: null }
  return target?.send(report[target.name], body, uuid)
}
