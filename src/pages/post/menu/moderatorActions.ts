/*
 * Provides the moderator's actions on the current post. The switches and the review changes are
 * built by `operation`, which asks first, sends the request and then by default reloads the post;
 * the review changes patch the topic in place instead. Recommending and deleting go through a page
 * of their own, whose result is shown as a toast. The post is read from `topic` when an action
 * starts, and without one nothing happens.
 */
import { hostManagesPages } from '#host'
import { postApi } from '../../../core/api/postApi'
import { closePage } from '../../../core/navigation'
import {
  openDeletePage,
  openResultPage,
  toastPageResult,
} from '../../../core/navigation/resultPages'
import { detailPermission, patchTopic, topic } from '../../../core/post'
import type { Flag, Post, PostPermissions } from '../../../core/records'
import { type TextKey, text } from '../../../locales'
import { operation, reloadPost } from './operation'

/**
 * `copyWithWatermarks` is left out because the state of that switch is read from the post's
 * `watermark`, not from `permissions`.
 */
type Switch = Exclude<keyof PostPermissions, 'copyWithWatermarks'>

const isOn = ({ permissions }: Post, name: Switch) => permissions?.[name] === 1

const toggle = (
  name: Switch,
  questions: { on: TextKey; off: TextKey },
  request: (uuid: string, value: Flag) => ReturnType<typeof postApi.setPostTop>,
) =>
  operation({
    question: (post) => text(isOn(post, name) ? questions.off : questions.on),
    // Sends the opposite of the state in the post: with `top` 1 it sends 0, with `top` 0 or
    // missing it sends 1.
    request: (post) => request(post.uuid, isOn(post, name) ? 0 : 1),
  })

/**
 * `guest` 1 stands for a hidden post, so the request sends 1 to hide it and 0 to show it again.
 */
export const toggleGuestVisible = toggle(
  'guest',
  { on: 'detail.unguestConfirm', off: 'detail.guestConfirm' },
  postApi.setInvisible,
)
export const togglePostTop = toggle(
  'top',
  { on: 'detail.topConfirm', off: 'detail.unTopConfirm' },
  postApi.setPostTop,
)
export const togglePostHotRanking = toggle(
  'disableRanking',
  { on: 'detail.hotConfirm', off: 'detail.unHotConfirm' },
  postApi.setDisableRanking,
)
export const toggleShareable = toggle(
  'isSharable',
  { on: 'detail.shareableConfirm', off: 'detail.unshareableConfirm' },
  postApi.setPostShareable,
)

/** `watermark` 2: copying is forbidden, but no watermark is shown. The action below adds one. */
const hasWatermark = ({ watermark }: Post) => watermark === 1

export const toggleCopyWatermark = operation({
  question: (post) =>
    text(hasWatermark(post) ? 'detail.unCopyWithWatermarks' : 'detail.copyWithWatermarksConfirm'),
  request: (post) => postApi.setPostWatermarks(post.uuid, hasWatermark(post) ? 0 : 1),
})

/** Sets both, as the menu offers a new review only if `allowTransferToReview` is 1. */
const setReview = (
  { uuid, permissions }: Post,
  status: Post['status'],
  allowTransferToReview: Flag,
) => patchTopic(uuid, { status, permissions: { ...permissions, allowTransferToReview } })

export const transferPostToReview = operation({
  question: () => text('detail.transferConfirm'),
  request: ({ uuid }) => postApi.setPostReview(uuid),
  // The question is the same text in both states, so without a response only a changed `status`
  // can show that the request has worked.
  shownBy: ({ status }) => status,
  after: (post) => setReview(post, 0, 0),
})

export const approveContent = operation({
  question: () => text('detail.sureApprove'),
  request: ({ uuid }) => postApi.approvePost(uuid),
  shownBy: ({ status }) => status,
  after: (post) => post.permissions && setReview(post, 1, 1),
  toastTime: 1500,
})

export async function recommendPost(): Promise<void> {
  const post = topic.value
  if (post) toastPageResult(await openResultPage('/recommend', { uuid: post.uuid }, post))
}

export async function deletePostAsAdmin(): Promise<void> {
  const post = topic.value
  if (!post) return
  const query = { deleteContentType: 'commonDeleteType', uuid: post.uuid }
  toastPageResult(await openDeletePage(query), '', () => leaveDeletedPost(post))
}

async function leaveDeletedPost(post: Post): Promise<void> {
  await reloadPost(post)
  // Inside apps, the error view that replaces the deleted post closes the page itself.
  if (hostManagesPages && detailPermission.value === 'del') return
  // Remembered so that a user who has gone elsewhere within the three seconds does not have that
  // other page closed.
  const address = window.location.href
  window.setTimeout(() => window.location.href === address && closePage(), 3000)
}
