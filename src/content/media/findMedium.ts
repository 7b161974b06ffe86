/*
 * Finds the post, comment or reply that two ids point to, and then a picture or video in it. The
 * steps are computed values, so a result follows changes of the ids and of the loaded comments.
 * `findMedium` builds on the target that `findCommentTarget` works out.
 */
import { computed, type MaybeRefOrGetter, toValue } from 'vue'
import { allCommentList, floorComment, topic } from '../../core/post'
import type { Id } from '../../core/records'
import type { MediaOwner } from '../mediaSlots'

function findCommentTarget(
  commentId: MaybeRefOrGetter<Id | undefined>,
  replyId?: MaybeRefOrGetter<Id | undefined>,
) {
  // The comment with a page of its own comes before the list. Entries with a `commentReplyId` are
  // skipped, since a reply also carries the `commentId` of its parent and could be taken for it.
  const parent = computed(() => {
    const id = toValue(commentId)
    if (!id) return undefined
    if (floorComment.value?.commentId === id) return floorComment.value
    return allCommentList.value.find((one) => one.commentId === id && !('commentReplyId' in one))
  })
  // Without a reply id or a loaded parent, both lists are empty and there is no reply.
  const reply = computed(() => {
    const id = toValue(replyId)
    const { top = [], list = [] } = (id && parent.value?.commentReplyList) || {}
    return [...top, ...list].find((one) => one.commentReplyId === id)
  })
  // An id that isn't found falls back to the next wider record: reply, comment, post. `type` below
  // must keep the same order.
  const comment = computed<MediaOwner | null>(() => reply.value ?? parent.value ?? topic.value)
  const type = computed(() => (reply.value ? 'reply' : parent.value ? 'comment' : 'topic'))
  return { comment, type, parent }
}

type MediaList = 'images' | 'videos'
type Medium<L extends MediaList> = NonNullable<MediaOwner[L]>[number]

/** Finds a picture or video by id. Those of a reply may be listed in its parent comment. */
export function findMedium<L extends MediaList>(
  list: L,
  id: MaybeRefOrGetter<Id>,
  commentId: MaybeRefOrGetter<Id | undefined>,
  replyId: MaybeRefOrGetter<Id | undefined>,
) {
  const { comment, type, parent } = findCommentTarget(commentId, replyId)
  const found = computed(() => {
    // The post is searched only if no comment was found. `owner` is the record that lists the
    // medium, so for a reply it can be the parent while `comment` is the reply.
    for (const owner of [comment.value, parent.value]) {
      // Cast: TypeScript can't see that the lists of all owners have the same type.
      const media = (owner?.[list] ?? []) as Medium<L>[]
      // Strict comparison: the number 1 doesn't match the text "1".
      const medium = media.find((one) => one.id === toValue(id))
      if (owner && medium) return { medium, owner }
    }
    return undefined
  })
  return { comment, type, found }
}
