import { shallowRef } from 'vue'
import type { QzPlayer } from './types'

/** The player of a video post's main video; the post's menu changes clarity and speed with it. */
export const currentTopicPlayer = shallowRef<QzPlayer | null>(null)
/** The player that plays now. */
export const playingPlayer = shallowRef<QzPlayer | null>(null)

/** By the component that owns each player. */
const sharedPlayers = new Map<object, Pick<QzPlayer, 'pause'>>()
const independentPlayers = new Map<object, Pick<QzPlayer, 'pause'>>()

export const registerPlayer = (owner: object, player: Pick<QzPlayer, 'pause'>) =>
  void sharedPlayers.set(owner, player)

/** Neither pauses the others nor is paused by them. */
export const registerIndependentPlayer = (owner: object, player: Pick<QzPlayer, 'pause'>) =>
  void independentPlayers.set(owner, player)

export function unregisterPlayer(owner: object): void {
  sharedPlayers.delete(owner)
  independentPlayers.delete(owner)
}

export function pauseOtherPlayers(owner: object): void {
  for (const [other, player] of sharedPlayers) if (other !== owner) player.pause()
}
