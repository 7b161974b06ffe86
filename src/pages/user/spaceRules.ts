import type { MessageTab } from '../../core/requests/earlyRequests'
import { messageApi, type UnreadMessages } from './api'

/** What differs in the pages for older app versions. Their build replaces `spaceRules` below. */
export interface SpaceRules {
  /** Tab that is open when the user visits the profile of a message's sender. Empty: the first. */
  senderTab: string
  topicLimit(): number
  /** Returns true if it has marked all messages in the tab as read, not only those in `shown`. */
  markRead(tab: MessageTab, shown: UnreadMessages): Promise<boolean>
}

export const spaceRules: SpaceRules = {
  senderTab: '',
  topicLimit: () => 20,
  async markRead(tab, shown) {
    void messageApi[`${tab}Read`](shown)
    return false
  },
}
