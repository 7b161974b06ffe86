import { computed, ref, watch } from 'vue'
import type { Id, VoteAnswer, VoteItem, VoteValue } from '../records'
import { parseJsonSafe } from '../text/markupText'
import { ownEntries, userId } from '../user/ownEntries'
import { topic, topicFields } from './screen'

/** One question of a vote, with the user's current choice. */
export interface VoteChoice extends VoteItem {
  /** Id of the chosen option; a list if several can be chosen. */
  voteGroup: Id | Id[]
  /** True if the user has already voted. */
  userSelected: boolean
}

const firstValue = (type: 'VOTE' | 'VALIDITY_PERIOD_CUSTOMIZED') =>
  topicFields.value.find(({ fieldType, fieldValue }) => fieldType === type && fieldValue)
    ?.fieldValue ?? ''

export const voteFieldValue = computed(() => firstValue('VOTE'))
/** "2026-03-31 18:00", or only the date. */
export const voteDeadline = computed(() => firstValue('VALIDITY_PERIOD_CUSTOMIZED').slice(0, 16))
/** Checked only when the post loads, so that a vote does not close while the user is choosing. */
export const isVoteEnded = computed(() => {
  // Don't use `voteDeadline`: if a reload does not change it, this would not be computed again.
  const deadline = firstValue('VALIDITY_PERIOD_CUSTOMIZED').slice(0, 16).replace(/-/g, '/')
  // A deadline without a time is the end of that day.
  const end = deadline.includes(':') ? deadline : `${deadline} 23:59:59`
  return Date.now() > new Date(end).getTime()
})
export const voteList = ref<VoteChoice[]>([])

/** Stored for this tab, because the phone may discard the page before the user sends the vote. */
const unsentChoices = ownEntries<VoteChoice['voteGroup']>('unsent-votes')
const keyOf = ({ id }: VoteItem) => `${topic.value?.uuid} ${id}`

function initVoteList(): void {
  const { votes } = parseJsonSafe<VoteValue>(voteFieldValue.value) ?? {}
  voteList.value = (Array.isArray(votes) ? votes : []).map((vote) => {
    const chosen = (vote.options ?? []).filter(({ isChecked }) => isChecked).map(({ id }) => id)
    const sent = Number(vote.optionNum) === 1 ? (chosen[0] ?? '') : chosen
    const userSelected = chosen.length > 0
    const voteGroup = userSelected ? sent : (unsentChoices.get(keyOf(vote)) ?? sent)
    return { ...vote, voteGroup, userSelected }
  })
}
watch([topic, userId], initVoteList, { immediate: true })

export function chooseOption(vote: VoteChoice, id: Id): void {
  const { voteGroup } = vote
  if (!Array.isArray(voteGroup)) vote.voteGroup = id
  else if (voteGroup.includes(id)) vote.voteGroup = voteGroup.filter((other) => other !== id)
  else vote.voteGroup = [...voteGroup, id]
  unsentChoices.set(keyOf(vote), vote.voteGroup)
}

export const voteAnswers = (): VoteAnswer[] =>
  voteList.value.map(({ id, voteGroup }) => {
    const chosen = Array.isArray(voteGroup) ? voteGroup : [voteGroup].filter(Boolean)
    return { voteId: id, optionIdList: chosen.length ? [...chosen] : null }
  })
