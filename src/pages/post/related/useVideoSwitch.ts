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

/** Under the address of the post before. */
function showInPlace(uuid: Id): void {
  initDetailFromQuery({ uuid })
  showNavbarLoading()
  reloadDetail()
}

/** Lets the strip of a page change its video; one that is gone leads back to the one before. */
export function useVideoSwitch(): void {
  // A page around this one may know better.
  const showPost = inject('showPost', showInPlace)
  let before: Id = ''
  watch([detailPermission, topic], ([failure, post]) => {
    const back = failure === 'del' && before
    if (failure || post) before = ''
    if (!back) return
    host.showToastMessage({ message: text('common.postDelete') })
    showPost(back)
  })
  provide('switchVideo', (uuid: Id) => {
    before = topicUuid.value
    showPost(uuid)
  })
}
