import { computed, reactive, ref } from 'vue'
import { host } from '#host'
import { spaceRules } from '#spaceRules'
import { usePagedList } from '../../../components/usePagedList'
import type {
  Id,
  InteractingMessage,
  SubscribedMessage,
  SystemMessage,
  Time,
} from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import type { MessageTab } from '../../../core/requests/earlyRequests'
import { messageApi, type UnreadMessages } from '../api'

type Message = InteractingMessage | SystemMessage | SubscribedMessage

export interface MessageEntry {
  id: Id
  tab: MessageTab
  message: Message
  /** Unread when the tab was opened. */
  isNew: boolean
}

/** Where the read messages of a tab go on. */
interface Place {
  tab: MessageTab
  maskId: Id
  unreadIds: Id[]
  lastMessageTime: Time | null
  lastMessageId: Id | null
}

const PAGE_SIZE = 20
const MOST_UNREAD = 200

export const currentTab = ref<MessageTab>('interacting')
export const unreadCounts = reactive({ interacting: 0, system: 0, subscribed: 0 })
/** The nickname that each tab is limited to. */
export const maskFilters = reactive({ interacting: '', system: '', subscribed: '' })
/** Nothing in it is unread any more, though its header still counts what was. */
export const readTab = ref<MessageTab>()
export const hasSubscribedTab = ref(false)
/** The new messages did not come, and the read ones stand there without them. */
export const lacksNew = ref(false)

/** What the reader sees of all this, to stand there again. */
export const shownMessages = computed({
  get: () => ({
    tab: currentTab.value,
    unread: { ...unreadCounts },
    masks: { ...maskFilters },
    lacks: lacksNew.value,
  }),
  set({ tab, unread, masks, lacks }) {
    currentTab.value = tab
    lacksNew.value = lacks
    Object.assign(unreadCounts, unread)
    Object.assign(maskFilters, masks)
    isTabChosen = true
  },
})

/** A nickname that the page's address names; only older apps do so. */
let askedMask = ''
export function askForMask(maskId: string): void {
  askedMask = maskId
}

/** Until then the unread messages decide which tab opens. */
let isTabChosen = false
let openings = 0

export async function loadUnreadCounts(): Promise<void> {
  const { status, data } = await messageApi.getUnredCount()
  if (status !== '0' || !data) return
  unreadCounts.interacting = Number(data.interactiveMessageCount) || 0
  unreadCounts.system = Number(data.systemMessageCount) || 0
  unreadCounts.subscribed = Number(data.subscriptionMessageCount) || 0
}

function chooseTab(): void {
  const tabs: MessageTab[] = ['interacting', 'system', 'subscribed']
  currentTab.value = tabs.find((tab) => unreadCounts[tab]) ?? currentTab.value
  maskFilters[currentTab.value] = askedMask
  askedMask = ''
  isTabChosen = true
}

type Messages = ResponseEnvelope<Message[]>

async function readUnread({ tab, maskId, unreadIds }: Place): Promise<Messages> {
  if (!unreadIds.length) return { status: '0' }
  return messageApi[`${tab}MessageList`]({ messageIds: unreadIds, maskId })
}

type Answer = ResponseEnvelope<{ items: MessageEntry[]; next: Place | null }>

async function readHistory(place: Place): Promise<Answer> {
  const { tab, unreadIds, ...rest } = place
  const body = { exclusiveIds: unreadIds, ...rest, limit: PAGE_SIZE }
  const answer = await messageApi[`${tab}MessageHistroy`](body)
  host.logInfo(`user-message-${tab}-bottomFn`, { currentTab: tab, status: answer.status })
  if (answer.status !== '0' || !Array.isArray(answer.data)) return { ...answer, data: undefined }
  const messages: Message[] = answer.data
  const last = messages[messages.length - 1]
  const next = last && {
    ...place,
    lastMessageTime: 'time' in last ? last.time : last.messageTime,
    lastMessageId: last.id,
  }
  const items = messages.map((message) => ({ id: message.id, tab, message, isNew: false }))
  return { ...answer, data: { items, next: next ?? null } }
}

async function markRead(tab: MessageTab, shown: UnreadMessages): Promise<void> {
  if (await spaceRules.markRead(tab, shown)) readTab.value = tab
}

/** Unread messages first, then the read ones. */
async function openTab(): Promise<Answer> {
  const opening = ++openings
  const isCurrent = () => opening === openings
  await loadUnreadCounts()
  // Another opening took over; the list drops this answer, whatever it holds.
  if (!isCurrent()) return { status: '' }
  readTab.value = undefined
  if (!isTabChosen) chooseTab()

  const tab = currentTab.value
  host.logInfo('user-message', { currentTab: tab, fetchNum: opening, messageNum: unreadCounts })
  const maskId = maskFilters[tab]
  const ids = unreadCounts[tab]
    ? await messageApi[`${tab}UnreadId`]({ maskId, limit: MOST_UNREAD })
    : { status: '0' }
  const unreadIds = ids.data?.messageIds ?? []
  const start: Place = { tab, maskId, unreadIds, lastMessageTime: null, lastMessageId: null }
  const [answer, history] = await Promise.all([readUnread(start), readHistory(start)])
  const failure = [ids, answer].find(({ status }) => status !== '0')
  if (failure && !history.data?.items.length) return { ...failure, data: undefined }
  if (isCurrent()) lacksNew.value = Boolean(failure)
  const unread = Array.isArray(answer.data) ? answer.data : []
  if (!unread.length) return history

  // Only what the reader gets to see has been read.
  if (isCurrent()) void markRead(tab, { messageIds: unreadIds, maskId })
  const items = unread.map((message) => ({ id: message.id, tab, message, isNew: true }))
  const { items: read, next } = history.data ?? { items: [], next: start }
  return { status: '0', data: { items: [...items, ...read], next } }
}

export const messages = usePagedList<MessageEntry, Place>((from) =>
  from ? readHistory(from) : openTab(),
)

/** The reader comes in, with no tab in mind. */
export function enterMessages(): Promise<unknown> {
  isTabChosen = false
  return messages.restart()
}

/** The reader chose another tab or nickname. */
export function showMessages(): Promise<unknown> {
  isTabChosen = true
  return messages.restart()
}
