/*
 * Opens the action sheets for the clarity and speed of the current topic's player, with the
 * present choice in the primary colour. The player is read once as a sheet opens, so the choice
 * goes to that player even if another has become current.
 */
import { openActionSheet } from '../../../components/overlays/actionSheet'
import { postVideoField } from '../../../content/media/postVideoField'
import {
  clarityOptions,
  currentTopicPlayer,
  isSameVideoUrl,
  speedOptions,
} from '../../../content/player'
import { text } from '../../../locales'

const markCurrent = (isCurrent: boolean) => (isCurrent ? 'var(--primary-color)' : undefined)

export function openClaritySheet(): void {
  const player = currentTopicPlayer.value
  const current = player?.src() ?? ''
  const actions = clarityOptions.flatMap((option) => {
    const value = postVideoField.value?.[`${option.key}Url`]
    // A clarity for which the video has no address is left out: `flatMap` drops the empty array.
    if (!value) return []
    const action = {
      ...option,
      name: option.text,
      value,
      color: markCurrent(isSameVideoUrl(current, value)),
      fn: () => player?.onSelectClarity?.({ ...option, value }),
    }
    return [action]
  })
  openActionSheet(actions, text('detail.cancel'))
}

export function openSpeedSheet(): void {
  const player = currentTopicPlayer.value
  const actions = speedOptions.map((option) => ({
    ...option,
    name: option.text,
    color: markCurrent(player?.playbackRate() === option.value),
    fn: () => player?.onSelectSpeed?.(option),
  }))
  openActionSheet(actions, text('detail.cancel'))
}
