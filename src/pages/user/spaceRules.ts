import type { MessageTab } from '../../core/requests/earlyRequests'
import { messageApi, type UnreadMessages } from './api'

/** What the pages for older apps (`src/legacy`) do differently. */
export interface SpaceRules {
  /** Tab that opens on the page of a message's sender. Empty: the first one. */
  senderTab: string
  topicLimit(): number
  /** Returns whether all messages in the tab are read now. */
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
