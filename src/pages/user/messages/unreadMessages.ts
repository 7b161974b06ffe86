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

interface NextPage {
  tab: MessageTab
  maskId: Id
  unreadIds: Id[]
  lastMessageTime: Time | null
  lastMessageId: Id | null
}

const PAGE_SIZE = 20
const MAX_UNREAD = 200

export const currentTab = ref<MessageTab>('interacting')
export const unreadCounts = reactive({ interacting: 0, system: 0, subscribed: 0 })
/** Users can have several names: a tab shows only messages to the one with this id. Empty: all. */
export const maskFilters = reactive({ interacting: '', system: '', subscribed: '' })
/** The tab whose messages are all marked as read: it shows no dot, whatever `unreadCounts` says. */
export const fullyReadTab = ref<MessageTab>()
export const hasSubscribedTab = ref(false)
/** True if the unread messages failed to load. The page then offers to load them again. */
export const newMessagesFailed = ref(false)

/** State of the page, to restore it when the user returns. */
export const shownMessages = computed({
  get: () => ({
    tab: currentTab.value,
    unread: { ...unreadCounts },
    masks: { ...maskFilters },
    lacks: newMessagesFailed.value,
  }),
  set({ tab, unread, masks, lacks }) {
    currentTab.value = tab
    newMessagesFailed.value = lacks
    Object.assign(unreadCounts, unread)
    Object.assign(maskFilters, masks)
    isTabChosen = true
  },
})

/** Initial filter: the `maskId` in the page's URL. Only the pages for older apps set it. */
let maskFromUrl = ''
export function setInitialMaskFilter(maskId: string): void {
  maskFromUrl = maskId
}

/** While false, the first tab with unread messages opens. */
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
  maskFilters[currentTab.value] = maskFromUrl
  maskFromUrl = ''
  isTabChosen = true
}

type MessagesResponse = ResponseEnvelope<Message[]>

async function readUnread({ tab, maskId, unreadIds }: NextPage): Promise<MessagesResponse> {
  if (!unreadIds.length) return { status: '0' }
  return messageApi[`${tab}MessageList`]({ messageIds: unreadIds, maskId })
}

type EntriesResponse = ResponseEnvelope<{ items: MessageEntry[]; next: NextPage | null }>

async function readHistory(from: NextPage): Promise<EntriesResponse> {
  const { tab, unreadIds, ...rest } = from
  const body = { exclusiveIds: unreadIds, ...rest, limit: PAGE_SIZE }
  const response = await messageApi[`${tab}MessageHistroy`](body)
  host.logInfo(`user-message-${tab}-bottomFn`, { currentTab: tab, status: response.status })
  if (response.status !== '0' || !Array.isArray(response.data))
    return { ...response, data: undefined }
  const messages: Message[] = response.data
  const last = messages[messages.length - 1]
  const next = last && {
    ...from,
    lastMessageTime: 'time' in last ? last.time : last.messageTime,
    lastMessageId: last.id,
  }
  const items = messages.map((message) => ({ id: message.id, tab, message, isNew: false }))
  return { ...response, data: { items, next: next ?? null } }
}

async function markRead(tab: MessageTab, shown: UnreadMessages): Promise<void> {
  if (await spaceRules.markRead(tab, shown)) fullyReadTab.value = tab
}

async function openTab(): Promise<EntriesResponse> {
  const opening = ++openings
  const isCurrent = () => opening === openings
  await loadUnreadCounts()
  // A newer call has replaced this one, and the list ignores this response.
  if (!isCurrent()) return { status: '' }
  fullyReadTab.value = undefined
  if (!isTabChosen) chooseTab()

  const tab = currentTab.value
  host.logInfo('user-message', { currentTab: tab, fetchNum: opening, messageNum: unreadCounts })
  const maskId = maskFilters[tab]
  const ids = unreadCounts[tab]
    ? await messageApi[`${tab}UnreadId`]({ maskId, limit: MAX_UNREAD })
    : { status: '0' }
  const unreadIds = ids.data?.messageIds ?? []
  const start: NextPage = { tab, maskId, unreadIds, lastMessageTime: null, lastMessageId: null }
  const [response, history] = await Promise.all([readUnread(start), readHistory(start)])
  const failure = [ids, response].find(({ status }) => status !== '0')
  if (failure && !history.data?.items.length) return { ...failure, data: undefined }
  if (isCurrent()) newMessagesFailed.value = Boolean(failure)
  const unread = Array.isArray(response.data) ? response.data : []
  if (!unread.length) return history

  // If the list was reloaded meanwhile, it does not show these messages: leave them unread.
  if (isCurrent()) void markRead(tab, { messageIds: unreadIds, maskId })
  const items = unread.map((message) => ({ id: message.id, tab, message, isNew: true }))
  const { items: read, next } = history.data ?? { items: [], next: start }
  return { status: '0', data: { items: [...items, ...read], next } }
}

export const messages = usePagedList<MessageEntry, NextPage>((from) =>
  from ? readHistory(from) : openTab(),
)

export function openFirstUnreadTab(): Promise<unknown> {
  isTabChosen = false
  return messages.restart()
}

export function reloadCurrentTab(): Promise<unknown> {
  isTabChosen = true
  return messages.restart()
}
