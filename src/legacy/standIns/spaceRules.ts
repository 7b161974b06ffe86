import { messageApi } from '../../pages/user/api'
import type { SpaceRules } from '../../pages/user/spaceRules'

const WIDE = 820

export const spaceRules: SpaceRules = {
  senderTab: 'messageBoard',
  topicLimit: () => (window.innerWidth > WIDE ? 30 : 20),
  async markRead(tab) {
    // An empty list of ids marks the whole tab as read.
    const { status } = await messageApi[`${tab}Read`]({ messageIds: [], maskId: null })
    return status === '0'
  },
}
