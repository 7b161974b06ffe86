/*
 * Derives the state of the vote button from the questions and sends the answers. `submitVote`
 * checks the same state through `voteProblem`, so the button and the check agree on when a vote is
 * complete. After a successful vote it loads the post again.
 */
import { computed } from 'vue'
import { host } from '#host'
import { postApi } from '../../core/api/postApi'
import { isPreview, loadTopicDetail, topic } from '../../core/post'
import { isVoteEnded, type VoteChoice, voteAnswers, voteList } from '../../core/post/vote'
import { REMOVED } from '../../core/records/reviewStatus'
import { confirmChange } from '../../core/requests/confirmChange'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { isKnownGuest } from '../../core/state/session'
import { type TextKey, text } from '../../locales'

/**
 * Works for both kinds of choice, because an empty string and an empty array both have length 0.
 */
const isChosen = ({ voteGroup }: VoteChoice) => voteGroup.length > 0

interface VoteButtonState {
  label: TextKey
  isOver?: boolean
  isComplete?: boolean
}

/**
 * The order matters: once voting has ended, the label says so even if the user has voted.
 */
export const voteButtonState = computed<VoteButtonState>(() => {
  const votes = voteList.value
  if (isVoteEnded.value) return { label: 'detail.ended', isOver: true }
  if (votes.every(({ userSelected }) => userSelected))
    return { label: 'detail.hadVote', isOver: true }
  if (votes.every(isChosen)) return { label: 'detail.submitVote', isComplete: true }
  return { label: votes.some(isChosen) ? 'detail.submitVote' : 'detail.vote' }
})

/**
 * Returns the message for the first obstacle, or an empty string if the vote can be sent.
 */
function voteProblem(): string {
  if (topic.value?.status === REMOVED) return text('detail.postnot')
  if (!voteButtonState.value.isComplete) return text('detail.submitVoteTips')
  // Only arrays are counted, because the length of a string choice is its number of characters.
  // Three options with an `optionNum` of 2 are refused.
  const invalid = voteList.value.find(
    ({ voteGroup, optionNum }) => Array.isArray(voteGroup) && voteGroup.length > Number(optionNum),
  )
  return invalid ? text('detail.submitVoteOverTips', [invalid.subject, invalid.optionNum]) : ''
}

/**
 * Set while a vote is being sent and confirmed, so that another tap doesn't send it twice.
 */
let isSending = false

export async function submitVote(): Promise<void> {
  const uuid = topic.value?.uuid
  if (isPreview.value || !uuid || isSending) return
  if (isKnownGuest.value) {
    host.goLogin()
    return
  }
  const message = voteProblem()
  if (message) {
    host.showToastMessage({ message })
    return
  }
  isSending = true
  const confirmation = confirmChange(
    postApi.postVote(uuid, voteAnswers()),
    () => loadTopicDetail(undefined, false),
    (post) => post.uuid === uuid && voteList.value.every(({ userSelected }) => userSelected),
  )
  const answer = await withLoadingSign(confirmation)
  isSending = false
  if (answer.status !== '0') {
    showOperationError(answer)
    return
  }
  host.showToastMessage({ message: text('detail.publishSuccess') })
  // The user may have opened another post while waiting, and that one needs no reload.
  if (topic.value?.uuid === uuid) await loadTopicDetail()
}
