/*
 * Sends the typed bullet and shows it at once on the user's own screen. The text is checked first,
 * then the input is closed, a mask id is fetched and the request is confirmed; only after success
 * do the shared count, text and bullet layer change. Each wait may outlast the current post or
 * video, so both are compared with their values from the start.
 */
import { nextTick } from 'vue'
import { host } from '#host'
import { blockClicks } from '../../core/page/blockClicks'
import { topicUuid } from '../../core/post'
import { confirmChange } from '../../core/requests/confirmChange'
import { mediaSlots } from '../mediaSlots'
import { barrageApi } from './api'
import {
  bulletFieldFocus,
  bulletRef,
  bulletStateData,
  rememberSentBullet,
  showBulletLoading,
} from './state'

export async function sendBullet(): Promise<void> {
  // Copies the values before the first `await`, because the shared state follows the playing
  // video.
  const { videoId, bulletTxt, videoCurrTime } = bulletStateData
  const postId = topicUuid.value
  const content = bulletTxt.trim()
  if (!content) {
    host.showToastMessage({ message: '弹幕内容不能为空' })
    bulletRef.value?.focus()
    return
  }
  // A double tap on the send button must not hit an element below the closing input.
  blockClicks(500)
  bulletRef.value?.blur()
  bulletFieldFocus.value = false
  await nextTick()
  showBulletLoading.value = true
  const maskId = videoId && (await mediaSlots.findBulletMaskId?.())
  // Also gives up if another post was opened during the lookup.
  if (!maskId || postId !== topicUuid.value) {
    showBulletLoading.value = false
    host.showToastMessage({ message: '发送失败' })
    return
  }
  bulletStateData.maskId = maskId
  const bullet = {
    postId,
    videoId,
    content,
    maskId,
    second: videoCurrTime,
    isMy: true,
    isActive: true,
  } as const
  // The last callback recognises the bullet in the list of its second by text and mask id. Ids are
  // compared as strings, so 5 and "5" match.
  const { status, message } = await confirmChange(
    barrageApi.sendSubtitleNew(bullet),
    () => barrageApi.getSubtitleNew({ videoId, startSecond: videoCurrTime, postId }),
    ({ barrages }) =>
      (barrages?.[`t${videoCurrTime}`] ?? []).some(
        (sent) => sent.content === content && String(sent.publishMaskId) === String(maskId),
      ),
  )
  showBulletLoading.value = false
  if (status !== '0') {
    host.showToastMessage({ message: message || '发送失败' })
    return
  }
  host.showToastMessage({ message: '发送成功' })
  // The state now belongs to another video, whose count and unsent text must stay untouched.
  if (videoId !== bulletStateData.videoId) return
  bulletStateData.bulletTotalCount += 1
  bulletStateData.bulletTxt = ''
  // Kept for the timeline until its second has passed, while `addOne` displays it now.
  rememberSentBullet(bullet)
  bulletStateData.qzBullet?.addOne({ content })
}

export function checkSendBullet(event: KeyboardEvent): void {
  // In Chinese input, Enter also confirms a word. iPhones report this only by the code 229.
  if (event.isComposing || event.keyCode === 229) return
  if (event.keyCode !== 13 && event.key !== 'Enter') return
  event.preventDefault()
  // Ignores Enter while a bullet is being sent, so that it isn't sent twice.
  if (!showBulletLoading.value) void sendBullet()
}
