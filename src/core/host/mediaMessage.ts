/*
 * Reports a player's play or pause status as an info entry tagged `media`.
 */
import { hostLog } from './hostLog'

export interface MediaMessage {
  type: 'playStatusMng'
  /** Id of the player. */
  id: string
  status: 'play' | 'pause'
}

export const sendMediaMessage = (message: MediaMessage): void => hostLog.info('media', message)
