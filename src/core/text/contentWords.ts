/*
 * Sanitizes the HTML, parses it into a separate document, turns breaks into newlines and then
 * rewrites or removes markers in the text.
 */
import { emojiMarker, imageMarker, mentionMarker, videoMarker } from './contentMarkers'
import { sanitizeHtml } from './sanitizeHtml'

/**
 * The shared patterns have no `g` flag, so `replace` would stop after the first marker.
 */
const all = (marker: RegExp) => new RegExp(marker.source, 'g')

/** The words of a post's or comment's HTML, without pictures, videos and emojis. */
export function contentWords(content: string): string {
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
