import { computed, type MaybeRefOrGetter, toValue } from 'vue'
import { allCommentList, floorComment, topic } from '../../core/post'
import type { Id } from '../../core/records'
import type { MediaOwner } from '../mediaSlots'

/** Whose picture, video or file this is: a reply's, a comment's, or else the post's. */
function findCommentTarget(
  commentId: MaybeRefOrGetter<Id | undefined>,
  replyId?: MaybeRefOrGetter<Id | undefined>,
) {
  const parent = computed(() => {
    const id = toValue(commentId)
    if (!id) return undefined
    if (floorComment.value?.commentId === id) return floorComment.value
    return allCommentList.value.find((one) => one.commentId === id && !('commentReplyId' in one))
  })
  const reply = computed(() => {
    const id = toValue(replyId)
    const { top = [], list = [] } = (id && parent.value?.commentReplyList) || {}
    return [...top, ...list].find((one) => one.commentReplyId === id)
  })
  const comment = computed<MediaOwner | null>(() => reply.value ?? parent.value ?? topic.value)
  const type = computed(() => (reply.value ? 'reply' : parent.value ? 'comment' : 'topic'))
  return { comment, type, parent }
}

type MediaList = 'images' | 'videos'
type Medium<L extends MediaList> = NonNullable<MediaOwner[L]>[number]

/** The medium with its owner; media of a reply may stand in its comment's lists. */
export function findMedium<L extends MediaList>(
  list: L,
  id: MaybeRefOrGetter<Id>,
  commentId: MaybeRefOrGetter<Id | undefined>,
  replyId: MaybeRefOrGetter<Id | undefined>,
) {
  const { comment, type, parent } = findCommentTarget(commentId, replyId)
  const found = computed(() => {
    for (const owner of [comment.value, parent.value]) {
      // cast: the lists of the owners have the same entries, which a generic name hides
      const media = (owner?.[list] ?? []) as Medium<L>[]
      const medium = media.find((one) => one.id === toValue(id))
      if (owner && medium) return { medium, owner }
    }
    return undefined
  })
  return { comment, type, found }
}
