import type { PostRules } from '../../core/post/rules'
import { isEnglish, text } from '../../locales'

export const postRules: PostRules = {
  hasSummaries: false,
  countsShares: false,
  namesSource: false,
  countsLikesInBasicMode: true,
  writesWhenCommentsShow: true,
  guardsHiddenComments: false,
  overLimitHides: 'pageView',
  floorLabel({ floor, replyId }) {
    if (!floor) return ''
    if (replyId) return `#${floor} ${text('comment.floorInFloor')}`
    return isEnglish.value ? text('comment.floor', [floor]) : `${floor} ${text('comment.floor')}`
  },
}
