import { hostLog } from './hostLog'

export interface MediaMessage {
  type: 'playStatusMng'
  /** The player's. */
  id: string
  status: 'play' | 'pause'
}

/** Tells the host what plays; nothing waits for an answer. */
export const sendMediaMessage = (message: MediaMessage): void => hostLog.info('media', message)
