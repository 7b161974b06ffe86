/*
 * Replaces emoji markers in a text with img tags, looking up each code in the given list or, by
 * default, in the current emojiData.
 */
import { emojiData } from '../../core/post'
import type { EmojiItem } from '../../core/records'
import { emojiMarker } from '../../core/text/contentMarkers'
import { startTag } from './markup'

const emojis = new RegExp(emojiMarker.source, 'g')

export const emojiMarkersToImages = (text: string, list: EmojiItem[] = emojiData.value): string =>
  text.replace(emojis, (marker, code: string) => {
    const emoji = list.find((item) => item.code === code)
    // An unknown code keeps its marker as text, e.g. [emoji:8] with a list that has no code 8.
    if (!emoji) return marker
    const attributes = { alt: code, attachid: emoji.id, src: emoji.url, style: 'max-width: 200px;' }
    return startTag('img', { class: 'imgShow editor-emoji-insert', ...attributes })
  })
