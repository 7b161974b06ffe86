import { inject, provide, watch } from 'vue'
import { host } from '#host'
import { showNavbarLoading } from '../../../core/page/pageLoading'
import {
  detailPermission,
  initDetailFromQuery,
  reloadDetail,
  topic,
  topicUuid,
} from '../../../core/post'
import type { Id } from '../../../core/records'
import { text } from '../../../locales'

/** Shows another post under the same URL: going back then leaves all related videos at once. */
function showInPlace(uuid: Id): void {
  initDetailFromQuery({ uuid })
  showNavbarLoading()
  reloadDetail()
}

/** Provides `switchVideo` to the page. If the new post was deleted, the old one is shown again. */
export function useVideoSwitch(): void {
  const showPost = inject('showPost', showInPlace)
  let previousId: Id = ''
  watch([detailPermission, topic], ([failure, post]) => {
    const back = failure === 'del' && previousId
    if (failure || post) previousId = ''
    if (!back) return
    host.showToastMessage({ message: text('common.postDelete') })
    showPost(back)
  })
  provide('switchVideo', (uuid: Id) => {
    previousId = topicUuid.value
    showPost(uuid)
  })
}
