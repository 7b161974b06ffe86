/*
 * Keeps track of the players on the page, so that one can pause the others. Shared and independent
 * players are stored separately, each under its owner object; the same object must be passed again
 * to unregister.
 */
import { shallowRef } from 'vue'
import type { QzPlayer } from './types'

/** The player of a video post's main video. The post's menu changes its clarity and speed. */
export const currentTopicPlayer = shallowRef<QzPlayer | null>(null)
export const playingPlayer = shallowRef<QzPlayer | null>(null)

const sharedPlayers = new Map<object, Pick<QzPlayer, 'pause'>>()
const independentPlayers = new Map<object, Pick<QzPlayer, 'pause'>>()

export const registerPlayer = (owner: object, player: Pick<QzPlayer, 'pause'>) =>
  void sharedPlayers.set(owner, player)

export const registerIndependentPlayer = (owner: object, player: Pick<QzPlayer, 'pause'>) =>
  void independentPlayers.set(owner, player)

export function unregisterPlayer(owner: object): void {
  sharedPlayers.delete(owner)
  independentPlayers.delete(owner)
}

/**
 * Independent players are left alone: they neither get paused here nor need to be the `owner`.
 */
export function pauseOtherPlayers(owner: object): void {
  for (const [other, player] of sharedPlayers) if (other !== owner) player.pause()
}
