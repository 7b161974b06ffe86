/*
 * Provides the author's actions on a post: move it to the top, end it, end its recruitment or send
 * it again. Each is described to `operation` by a question, a request and the steps that follow
 * success, and is wrapped in `once` against repeated taps. Afterwards the post in memory is
 * patched so that the menu reflects the change.
 */
import { ref } from 'vue'
import { host } from '#host'
import { findNewPosts } from '../../../core/api/newPosts'
import { postApi } from '../../../core/api/postApi'
import { debounce } from '../../../core/page/timing'
import { openUrl } from '../../../core/page/url'
import { patchTopic, topic } from '../../../core/post'
import type { Id, Post } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isUnanswered } from '../../../core/requests/confirmChange'
import { serviceTime } from '../../../core/state/serviceClock'
import { getTimezoneOffset, toMillis } from '../../../core/text/dates'
import { text } from '../../../locales'
import { operation, reloadPost } from './operation'

/** The menu hides an entry while its request is pending. */
export const bumpBusy = ref(false)
export const resendBusy = ref(false)
export const endBusy = ref(false)
export const recruitmentEndBusy = ref(false)

/**
 * Compares calendar days in the device's time zone, not spans of 24 hours: 23:59 yesterday is not
 * today.
 */
const isToday = (time: number) => new Date(time).toDateString() === new Date().toDateString()

export const postedToday = ({ creationDate }: Post): boolean =>
  Boolean(creationDate) && isToday(toMillis(creationDate))

/**
 * Whether the author has moved the post to the top of the lists today. Also true if it got a
 * comment today, because both set `lastCommentDate`.
 */
export function bumpedToday({ creationDate, lastCommentDate }: Post): boolean {
  // Both dates are converted first, as one may be in seconds and the other in milliseconds. Equal
  // dates mean that nothing has happened since the post was created.
  const last = toMillis(lastCommentDate)
  return last > toMillis(creationDate) && isToday(last)
}

/** Ignores further taps within a second. */
const once = (run: () => unknown) => debounce(() => void run(), 1000, false)

const plainStyle = {}
const timezone = () => ({ timezoneOffset: getTimezoneOffset() })

const bump = operation({
  question: () => text('detail.WhetherTop'),
  request: ({ uuid }) => postApi.topicTopped(uuid, timezone()),
  after(post) {
    // Makes `bumpedToday` true at once, before the reload has finished.
    patchTopic(post.uuid, { lastCommentDate: Date.now() })
    return reloadPost(post)
  },
  busy: bumpBusy,
})

export const confirmTopicTopped = once(() => {
  const post = topic.value
  if (!post) return
  // This check comes first: a post created and commented on today meets both conditions and should
  // get the message about its creation.
  if (postedToday(post)) host.showToastMessage({ message: text('detail.postedDay') })
  else if (bumpedToday(post)) host.showToastMessage({ message: text('detail.alreadyPost') })
  else bump()
})

const isEnded = ({ expireStatus }: Post) => expireStatus === 2
const showEnded = (post: Post) => {
  // An ended post carries both values: with them the menu offers to resend it instead of ending or
  // bumping it.
  patchTopic(post.uuid, { expireStatus: 2, isRepublish: 1 })
  return reloadPost(post)
}

export const confirmTopicEnded = once(
  operation({
    question: () => text('detail.WhetherEnd'),
    style: plainStyle,
    request: ({ uuid }) => postApi.topicEnded(uuid, { postId: uuid, ...timezone() }),
    shownBy: isEnded,
    after: showEnded,
    busy: endBusy,
  }),
)

export const confirmRecruitmentEnd = once(
  operation({
    question: () => text('detail.WhetherRecruitmentEnd'),
    style: plainStyle,
    request: ({ uuid }) => postApi.recruitmentEnd(uuid, { postId: uuid, ...timezone() }),
    shownBy: isEnded,
    after: showEnded,
    busy: recruitmentEndBusy,
  }),
)

/** Returns the id of the new post, even if the request gets no response. */
async function resend({ uuid, title }: Post): Promise<ResponseEnvelope<{ uuid: Id }>> {
  // Taken before the request, as a later time could lie after the creation of the copy that is
  // searched for.
  const sentAt = serviceTime()
  const answer = await postApi.topicResend(uuid, timezone())
  if (!isUnanswered(answer)) return answer
  const posts = await findNewPosts(title, sentAt)
  // The original has the same title, so it may be among the results and must be excluded by its
  // id.
  const copy = posts?.find(({ postId }) => postId !== uuid)
  // A copy that was found turns the missing response into a success; otherwise the unanswered
  // result is passed on.
  return copy ? { status: '0', data: { uuid: copy.postId } } : answer
}

export const confirmTopicResend = once(
  operation({
    question: () => text('detail.WhetherResend'),
    style: plainStyle,
    request: resend,
    // Status '0' alone is not enough, because the next step needs the new id to open the post.
    isDone: ({ status, data }) => status === '0' && Boolean(data?.uuid),
    after(post, { data }) {
      patchTopic(post.uuid, { lastCommentDate: Date.now() })
      // The user may have gone to another post in the meantime, which must not be replaced.
      if (topic.value?.uuid !== post.uuid) return
      openUrl({ path: '/index', query: { uuid: data?.uuid } }, 'replace')
    },
    busy: resendBusy,
  }),
)
