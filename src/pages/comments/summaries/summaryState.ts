/*
 * Holds the state of a post's two AI summaries, loads them and sends the user's votes.
 * `initAiSummaries` only stores an id; a watcher then starts the settings request and both summary
 * requests, which run side by side and write into `summaries`. Answers can arrive after the post
 * has changed, so the summary loads check `isLatest` after waiting, and the settings load and the
 * votes compare the post's id.
 */
import { reactive, ref, watch } from 'vue'
import { host } from '#host'
import { getQueryText } from '../../../core/page/url'
import { onPostReset, topicUuid } from '../../../core/post'
import type { AiSummaryData, Flag, Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { confirmChange } from '../../../core/requests/confirmChange'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { retryUntilLoaded } from '../../../core/retry/retryUntilLoaded'
import { latestOnly } from '../../../core/state/latestOnly'
import { isGuest } from '../../../core/state/session'
import { type TextKey, text } from '../../../locales'
import { scrollCommentsToTop, scrollToCommentArea } from '../scrolling'
import { aiSummaryApi } from './api'

export type SummaryType = 'post' | 'comment'

const emptySummary = () => ({
  /** Undefined (folded) until the settings have loaded or the user has tapped the summary. */
  isUnfolded: undefined as boolean | undefined,
  /** Rendered from Markdown and unsafe: `renderAiSummaryHtml` sanitises it for display. */
  html: '',
  voteStatus: 0,
  /** 1: a summary exists. Undefined until the response comes. */
  summaryStatus: undefined as number | undefined,
  likeCount: 0,
  dislikeCount: 0,
  feedback: { choice: '' as TextKey | '', reason: '' },
})
export const summaries = reactive({ post: emptySummary(), comment: emptySummary() })

const requests = {
  post: {
    get: aiSummaryApi.getPostSummary,
    like: aiSummaryApi.postLike,
    dislike: aiSummaryApi.postDisLike,
  },
  comment: {
    get: aiSummaryApi.getCommentSummary,
    like: aiSummaryApi.commentLike,
    dislike: aiSummaryApi.commentDisLike,
  },
}

/**
 * Loaded when the first summary with text arrives. Both types share the one promise, so the
 * Markdown library is requested once.
 */
let renderer: Promise<(markdown: string) => string> | undefined
function loadMarkdownRenderer() {
  renderer ??= retryUntilLoaded(() => import('marked')).then(
    ({ marked }) =>
      (markdown) =>
        marked.parse(markdown, { async: false }),
  )
  return renderer
}

/**
 * One guard per type: reloading the post summary after a vote does not discard a running load of
 * the comment summary.
 */
const loads = { post: latestOnly(), comment: latestOnly() }

async function loadAiSummary(type: SummaryType): Promise<void> {
  const isLatest = loads[type].start()
  const { status, data } = await requests[type].get(topicUuid.value)
  if (!isLatest()) return
  const summary = summaries[type]
  if (status !== '0' || !data) {
    summary.html = ''
    // The retry does nothing if a newer load of this type has started or the post was reset
    // meanwhile.
    retryRegistry.set(`${type}Summary`, () => isLatest() && loadAiSummary(type))
    return
  }
  const drawText = async () => {
    const html = data.summary ? (await loadMarkdownRenderer())(data.summary) : ''
    // Loading the renderer can take a while, so the check is repeated before the text is written.
    if (isLatest()) summary.html = html
  }
  // Drawing starts in both cases. A folded summary gets its votes and status at once, without
  // waiting for the renderer.
  const drawn = drawText()
  // An unfolded summary appears together with its text, so that the page moves only once.
  if (summary.isUnfolded) await drawn
  if (isLatest()) applyAiSummaryData(type, data)
}

function applyAiSummaryData(type: SummaryType, data: AiSummaryData): void {
  Object.assign(summaries[type], {
    voteStatus: data.status,
    summaryStatus: data.summaryStatus,
    likeCount: data.likeCount || 0,
    dislikeCount: data.dislikeCount || 0,
  })
}

async function loadAiSummaryConfig(): Promise<void> {
  const uuid = topicUuid.value
  const { status, data } = await aiSummaryApi.getAiConfig()
  if (uuid !== topicUuid.value) return
  if (status !== '0' || !data) {
    retryRegistry.set('getAiConfig', () => uuid === topicUuid.value && loadAiSummaryConfig())
    return
  }
  // `??=` writes only while the value is undefined, so a tap made before this answer wins. Style 1
  // means unfolded; other values mean folded.
  summaries.post.isUnfolded ??= Number(data.aiPostSummaryDefaultStyle) === 1
  summaries.comment.isUnfolded ??= Number(data.aiCommentSummaryDefaultStyle) === 1
}

/** Id of the post whose summaries are loaded. A reload of the post does not load them again. */
const summarizedPost = ref<Id>('')
onPostReset(() => {
  summarizedPost.value = ''
  loads.post.cancel()
  loads.comment.cancel()
  // This puts new objects into `summaries`. A reference to `summaries.post` from before the reset
  // no longer points to the shown state.
  Object.assign(summaries, { post: emptySummary(), comment: emptySummary() })
})

// `isGuest` is watched too, so the summaries also load when a guest becomes a signed-in user after
// the id was set.
watch([summarizedPost, isGuest], ([uuid, guest]) => {
  if (!uuid || guest || getQueryText('view')) return
  void loadAiSummaryConfig()
  void loadAiSummary('post')
  void loadAiSummary('comment')
})

export function initAiSummaries(uuid: Id): void {
  summarizedPost.value = uuid
}

export function toggleAiSummary(type: SummaryType): void {
  const summary = summaries[type]
  if (summary.isUnfolded) {
    if (type === 'post') scrollCommentsToTop()
    else scrollToCommentArea()
  }
  // Undefined counts as folded: a first tap before the settings arrive gives true.
  summary.isUnfolded = !summary.isUnfolded
}

/**
 * The values that `voteStatus` takes for each vote; 0 stands for no vote.
 */
const VOTES = { like: 1, dislike: 2 } as const

/** Sets or removes the user's vote. Resolves with true if it is set now. */
export async function voteForSummary(
  type: SummaryType,
  vote: keyof typeof VOTES,
  reason?: string,
): Promise<boolean> {
  const uuid = topicUuid.value
  // A repeated vote removes itself. With `voteStatus` 2, a like gives target 1, because 2 is not
  // 1; a second like then finds 1 and gives target 0.
  const target: Flag = summaries[type].voteStatus === VOTES[vote] ? 0 : 1
  // The last function tells whether a summary that was read again matches the wanted state. When a
  // like is removed, target is 0, and a status of 0 or 2 gives false === false, so it matches.
  const response: ResponseEnvelope = await confirmChange(
    vote === 'like'
      ? requests[type].like(uuid, target)
      : requests[type].dislike(uuid, target, reason),
    () => requests[type].get(uuid),
    ({ status }) => (status === VOTES[vote]) === (target === 1),
  )
  // The answer belongs to the previous post and must not change the vote shown for the new one.
  if (uuid !== topicUuid.value) return false
  const isDone = response.status === '0'
  if (isDone) summaries[type].voteStatus = target ? VOTES[vote] : 0
  else host.showToastMessage({ message: response.message || text('detail.operationFail') })
  // Updates the vote counts.
  await loadAiSummary(type)
  // False covers a removed vote as well as a failed request.
  return isDone && target === 1
}
