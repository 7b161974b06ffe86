import { computed, ref, watch } from 'vue'
import type { Id, Post, VoteAnswer, VoteItem, VoteValue } from '../records'
import { parseJsonSafe } from '../text/markupText'
import { topic, topicFields } from './screen'

/** One question of a vote, with what the reader has chosen and not sent yet. */
export interface VoteChoice extends VoteItem {
  /** The chosen option; a list where several may be chosen. */
  voteGroup: Id | Id[]
  /** The reader has voted on it before. */
  userSelected: boolean
}

const firstValue = (type: 'VOTE' | 'VALIDITY_PERIOD_CUSTOMIZED') =>
  topicFields.value.find(({ fieldType, fieldValue }) => fieldType === type && fieldValue)
    ?.fieldValue ?? ''

export const voteFieldValue = computed(() => firstValue('VOTE'))
/** Date, hours and minutes. */
export const voteDeadline = computed(() => firstValue('VALIDITY_PERIOD_CUSTOMIZED').slice(0, 16))
/** As it was when the post came: a vote is not closed under a reader's hands. */
export const isVoteEnded = computed(() => {
  // Read from the fields themselves: the same deadline in a later answer may be over by then.
  const deadline = firstValue('VALIDITY_PERIOD_CUSTOMIZED').slice(0, 16).replace(/-/g, '/')
  // A day without a time is open until it ends.
  const end = deadline.includes(':') ? deadline : `${deadline} 23:59:59`
  return Date.now() > new Date(end).getTime()
})
export const voteList = ref<VoteChoice[]>([])

function initVoteList(post?: Post | null, postBefore?: Post | null): void {
  const { votes } = parseJsonSafe<VoteValue>(voteFieldValue.value) ?? {}
  // The post comes once more while somebody chooses already.
  const before = post?.uuid === postBefore?.uuid ? voteList.value : []
  voteList.value = (Array.isArray(votes) ? votes : []).map((vote) => {
    const chosen = (vote.options ?? []).filter(({ isChecked }) => isChecked).map(({ id }) => id)
    const sent = Number(vote.optionNum) === 1 ? (chosen[0] ?? '') : chosen
    const userSelected = chosen.length > 0
    const ticked = before.find(({ id }) => id === vote.id)?.voteGroup
    return { ...vote, voteGroup: userSelected ? sent : (ticked ?? sent), userSelected }
  })
}
watch(topic, initVoteList, { immediate: true })

/** A tap on an option: another one replaces it, or, where several may be chosen, joins it. */
export function chooseOption(vote: VoteChoice, id: Id): void {
  const { voteGroup } = vote
  if (!Array.isArray(voteGroup)) vote.voteGroup = id
  else if (voteGroup.includes(id)) vote.voteGroup = voteGroup.filter((other) => other !== id)
  else vote.voteGroup = [...voteGroup, id]
}

export const voteAnswers = (): VoteAnswer[] =>
  voteList.value.map(({ id, voteGroup }) => {
    const chosen = Array.isArray(voteGroup) ? voteGroup : [voteGroup].filter(Boolean)
    return { voteId: id, optionIdList: chosen.length ? [...chosen] : null }
  })
