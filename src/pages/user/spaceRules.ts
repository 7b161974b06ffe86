import type { MessageTab } from '../../core/requests/earlyRequests'
import { messageApi, type UnreadMessages } from './api'

/** What differs between the user's spaces of the app's versions. */
export interface SpaceRules {
  /** Where the page of a message's sender opens; at its start when empty. */
  senderTab: string
  /** Followed topics on one page. */
  topicLimit(): number
  /** Answers whether nothing in the tab is unread now. */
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
