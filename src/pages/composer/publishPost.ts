import { host } from '#host'
import { confirmDialog } from '../../components/overlays/confirmDialog'
import { publishApi } from '../../core/api/publishApi'
import { pexaHost } from '../../core/host/pexaHost'
import { closerOfPage, navigateTo } from '../../core/navigation'
import type { Time } from '../../core/records'
import { SUPPORT_MAIL } from '../../core/settings'
import { formatDate } from '../../core/text/dates'
import { getDraftInfo, loadPostMasks } from './choices'
import type { Composer } from './composer'
import { forgetDraft, hasUnsavedChanges, storeDraft } from './drafts'
import { findPublished } from './findPublished'
import { buildPublishRequest } from './publishRequest'

const REFUSED = '55013'

const wait = (ms: number) => new Promise((resolve) => window.setTimeout(resolve, ms))

/** Until when the user would be banned for one more post, or 0. */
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

const confirmEstop = (until: Time): Promise<boolean> =>
  confirmDialog(
    {
      message: `发表内容数量已达今日上限，若继续发表，您将被禁言，禁言时间持续至${formatDate(until, 'y-m-d h:i')},请谨慎决定是否继续。如有疑问，请发邮件至${SUPPORT_MAIL}`,
      confirmButtonText: '继续发表',
      className: 'contentExceededMaximum',
    },
    true,
  )

async function sendPublishRequest(composer: Composer) {
  const request = buildPublishRequest(composer)
  return 'groupId' in request ? publishApi.groupPost(request) : publishApi.sectionPost(request)
}

interface Outcome {
  url?: string
  /** Why the service refused the post. */
  reason?: string
  /** When a post went out that may have arrived although its answer did not. */
  unheardSince?: number
}

/** A post whose answer got lost may stand there already: nobody shall publish it twice. */
async function sendOnce(composer: Composer): Promise<Outcome> {
  const isSameDraft = Boolean(composer.draftsUUID) && !hasUnsavedChanges(composer)
  const earlier = isSameDraft ? getDraftInfo(composer).unheardSince : undefined
  const found = earlier && (await findPublished(composer, earlier))
  if (found) return { url: found }

  const sentAt = Date.now()
  const { status, message, data } = await sendPublishRequest(composer)
  if (data?.url) return { url: data.url }
  host.logInfo('publishPost-error', status)
  if (status === REFUSED) return { reason: message }
  return { url: await findPublished(composer, sentAt), unheardSince: earlier || sentAt }
}

/** The copies of the picked files have done their work. */
async function removeFiles({ postResourceId }: Composer): Promise<void> {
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
  composer.isPublished = true
  void forgetDraft(composer)
  host.showToastMessage({ message: '发表成功', time: 2000 })
  void removeFiles(composer)
  if (!isLeft) await navigateTo({ url, routerType: 'replace' })
}

/** The page closes only when the text is safe; otherwise it stays, to try again. */
async function keepRefusedPost(
  composer: Composer,
  { reason, unheardSince }: Outcome,
  close: () => Promise<void>,
): Promise<void> {
  if (reason) host.showToastMessage({ message: reason, time: 1500 })
  const isStored = await storeDraft(composer, unheardSince)
  if (reason) await wait(1500)
  if (!isStored) {
    host.showToastMessage({ message: '发表失败', time: 2000 })
    return
  }
  host.showToastMessage({ message: '发表失败，内容已保存至「我的-草稿箱」', time: 2000 })
  composer.isFinished = true
  // Some hosts take the message away together with the page.
  await wait(1500)
  await close()
}

/** Answers nothing when the user would rather not be banned. */
async function sendPost(composer: Composer): Promise<Outcome | undefined> {
  let hideSending = host.openLoadingOverlay({ type: 'sendLoading', minTime: 1500 })
  try {
    // Their list may have been lost when the section was chosen.
    if (!composer.postMask.maskId) await loadPostMasks(composer)
    const until = await precheckEstop(composer)
    if (until) {
      hideSending()
      if (!(await confirmEstop(until))) return undefined
      hideSending = host.openLoadingOverlay({ type: 'sendLoading' })
    }
    return await sendOnce(composer)
  } catch (error) {
    host.logError('publishPost-error', error)
    return {}
  } finally {
    hideSending()
  }
}

/** Nothing else may be sent until this page is gone, or the user has it back. */
export async function publishPost(composer: Composer): Promise<void> {
  if (composer.loading || composer.isFinished) return
  composer.loading = true
  const close = closerOfPage()
  const address = window.location.href
  try {
    const outcome = await sendPost(composer)
    // The browser's own back key works while a post is on its way.
    const isLeft = window.location.href !== address
    if (outcome?.url) await showPost(composer, outcome.url, isLeft)
    else if (outcome) await keepRefusedPost(composer, outcome, close)
  } finally {
    composer.loading = false
  }
}
