import './cardActions'

export { commentApi } from './api'
export { default as CommentCard } from './CommentCard.vue'
export { default as CommentListHeader } from './CommentListHeader.vue'
export { default as CommentSection } from './CommentSection.vue'
export { changeCommentSort } from './changeCommentSort'
export { loadComments, reloadCommentsFromBottom, reloadCommentsFromTop } from './engine'
export {
  changeCommentCounts,
  findLoadedComment,
  indexCommentMasks,
  removeComment,
  removeReply,
  spreadOwnMaskStrings,
} from './loadedComments'
export { refreshPatrolListIfActive, reloadPatrolList } from './patrol/patrolList'
export { selectDefaultReplyMask } from './reply/masks'
export { default as ReplyBar } from './reply/ReplyBar.vue'
export { showSent } from './reply/showSent'
export { scrollToComment, scrollToCommentArea } from './scrolling'
export { insertSentComment, refreshComment } from './singleComment'
export { type CommentSlots, fillCommentSlots } from './slots'
export { CommentSortBy } from './sortOrder'
export { default as AiSummary } from './summaries/AiSummary.vue'
export { initAiSummaries } from './summaries/summaryState'
export { refreshCommentSection } from './useCommentLoading'
