import { host } from '#host'
import { type ConfirmOptions, confirmDialog } from '../../components/overlays/confirmDialog'
import { publishApi } from '../../core/api/publishApi'
import { pexaHost } from '../../core/host/pexaHost'
import { closePage, navigateTo, pageCloser } from '../../core/navigation'
import type { Id, Time } from '../../core/records'
import { isUnanswered } from '../../core/requests/confirmChange'
import { SUPPORT_MAIL } from '../../core/settings'
import { networkAvailable } from '../../core/state/network'
import { serviceTime } from '../../core/state/serviceClock'
import { formatDate } from '../../core/text/dates'
import { lacksCategory } from './choices'
import { type Composer, whileSending } from './composer'
import { finishAndDeleteDraft, isEditedDraft, storeAutoSavedDraft, storeDraft } from './drafts'
import { findPublished, notePublished } from './findPublished'
import { hasSeenAuthorName } from './hasSeenAuthorName'
import { buildPublishRequest } from './publishRequest'
import { showBeforeClosing } from './showBeforeClosing'

const REFUSED = '55013'

/**
 * Users who publish more than the daily limit are banned from writing. Returns the end of the ban
 * that this post would cause, or 0.
 */
async function precheckEstop(composer: Composer): Promise<Time> {
  const { postScope, groupInfoData, groupSectInfoData, currentSection, postMask } = composer
  const maskId = postMask.maskId ?? ''
  const { status, data } =
    postScope === 'group'
      ? await publishApi.groupPostCheck(
          groupInfoData.groupId ?? '',
          groupSectInfoData.id ?? '',
          maskId,
        )
      : await publishApi.sectionPostCheck(currentSection.id ?? '', maskId)
  return status === '0' && Number(data?.estopFlag) === 1 ? (data?.estopDate ?? 0) : 0
}

const estopQuestion = (until: Time): ConfirmOptions => ({
  message: `发表内容数量已达今日上限，若继续发表，您将被禁言，禁言时间持续至${formatDate(until, 'y-m-d h:i')},请谨慎决定是否继续。如有疑问，请发邮件至${SUPPORT_MAIL}`,
  confirmButtonText: '继续发表',
  className: 'contentExceededMaximum',
})

const doubleQuestion: ConfirmOptions = {
  message: '您可能已发表过此内容，是否继续发表？',
  confirmButtonText: '继续发表',
}

async function sendPublishRequest(composer: Composer) {
  const request = buildPublishRequest(composer)
  return 'groupId' in request ? publishApi.groupPost(request) : publishApi.sectionPost(request)
}

interface Outcome {
  url?: string
  reason?: string
}

async function send(composer: Composer, maskId?: Id): Promise<Outcome> {
  // The name (mask) has changed since the tap: the user hasn't agreed to publish under it.
  if (composer.postMask.maskId !== maskId) return {}

  composer.unansweredSince ??= serviceTime()
  // Stored before the response arrives, because the phone may unload the page while it waits.
  void storeAutoSavedDraft(composer)
  const response = await sendPublishRequest(composer)
  const { status, message, data } = response
  if (data?.url) return { url: data.url }
  host.logInfo('publishPost-error', status)
  if (isUnanswered(response)) return { url: await findPublished(composer) }
  composer.unansweredSince = undefined
  return { reason: status === REFUSED ? message : undefined }
}

async function removeFileCopies({ postResourceId }: Composer): Promise<void> {
  const { FileSystemManager: files } = pexaHost as {
    FileSystemManager?: { deleteDir?: (options: object) => Promise<unknown> }
  }
  try {
    await files?.deleteDir?.({ dirPath: `./${postResourceId}` })
  } catch (error) {
    host.logInfo('deleteDir-error', error)
  }
}

async function showPost(composer: Composer, url: string, isLeft: boolean): Promise<void> {
  // `findPublished` ignores posts noted here. If the draft couldn't be deleted, the user may send
  // it again, and `findPublished` must still find this post.
  void finishAndDeleteDraft(composer).then((isDeleted) => isDeleted && notePublished(url))
  host.showToastMessage({ message: '发表成功', time: 2000 })
  void removeFileCopies(composer)
  if (isLeft) return
  // Without a network the post can't be shown. If this page stayed, the post would seem unsent.
  if (networkAvailable.value) await navigateTo({ url, routerType: 'replace' })
  else await closePage()
}

async function keepRefusedPost(
  composer: Composer,
  { reason }: Outcome,
  close: () => Promise<void>,
): Promise<void> {
  const reasonShown = reason && showBeforeClosing(reason, 1500)
  const isStored = await storeDraft(composer)
  await reasonShown
  if (!isStored) {
    host.showToastMessage({ message: '发表失败', time: 2000 })
    return
  }
  composer.phase = 'finished'
  await showBeforeClosing('发表失败，内容已保存至「我的-草稿箱」', 2000)
  await close()
}

function showSending(minTime = 0): () => Promise<void> {
  const hide = host.openLoadingOverlay({ type: 'sendLoading' })
  const isRead = new Promise((resolve) => window.setTimeout(resolve, minTime))
  return async () => {
    await isRead
    hide()
  }
}

async function sendPost(composer: Composer): Promise<Outcome | undefined> {
  const { maskId } = composer.postMask
  let hideSending = showSending(1500)
  async function ask(question: ConfirmOptions): Promise<boolean> {
    await hideSending()
    const isAgreed = await confirmDialog(question, true)
    if (isAgreed) hideSending = showSending()
    return isAgreed
  }
  let outcome: Outcome = {}
  try {
    const until = await precheckEstop(composer)
    if (until && !(await ask(estopQuestion(until)))) return undefined
    // Compares the draft as it was stored: opening it uploads its pictures again, with new ids.
    const found = await findPublished(composer, composer.draftsData?.fields)
    const url = found && isEditedDraft(composer) ? undefined : found
    if (url === undefined) {
      if (!(await ask(doubleQuestion))) return undefined
      // If the next request fails as well, this post must not count as its result.
      if (found) notePublished(found)
    }
    outcome = url ? { url } : await send(composer, maskId)
  } catch (error) {
    host.logError('publishPost-error', error)
  }
  const isHidden = hideSending()
  if (!outcome.url) await isHidden
  return outcome
}

/** Opens the post in place of its draft if it was published although no response arrived. */
export async function openPublishedPost(composer: Composer): Promise<boolean> {
  const url = await findPublished(composer, composer.draftsData?.fields)
  if (!url || composer.phase === 'finished') return false
  await showPost(composer, url, false)
  return true
}

export async function publishPost(composer: Composer): Promise<void> {
  if (lacksCategory(composer)) {
    composer.sectionSheetVisible = true
    return
  }
  const close = pageCloser()
  const address = window.location.href
  await whileSending(composer, async () => {
    if (!(await hasSeenAuthorName(composer))) return
    const outcome = await sendPost(composer)
    // By editing the URL, users can leave the page while the post is being sent.
    const isLeft = window.location.href !== address
    if (outcome?.url) await showPost(composer, outcome.url, isLeft)
    else if (outcome) await keepRefusedPost(composer, outcome, close)
  })
}
