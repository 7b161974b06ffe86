import { copyWithToast } from '../../../components/copyWithToast'
import {
  emojiMarker,
  imageMarker,
  mentionMarker,
  videoMarker,
} from '../../../core/text/contentMarkers'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'
import type { CommentOrReply } from './menuState'

const all = (marker: RegExp) => new RegExp(marker.source, 'g')

export function plainCommentText(content: string): string {
  const { body } = new DOMParser().parseFromString(sanitizeHtml(content), 'text/html')
  for (const line of body.querySelectorAll('br')) line.replaceWith('\n')
  for (const block of body.querySelectorAll('p, div, li')) {
    if (block.nextSibling) block.after('\n')
  }
  return (body.textContent ?? '')
    .replace(all(mentionMarker), '@$1$3')
    .replace(all(imageMarker), '')
    .replace(all(videoMarker), '')
    .replace(all(emojiMarker), '')
}

export const copyCommentText = ({ content }: CommentOrReply): Promise<void> =>
  copyWithToast(plainCommentText(content))
