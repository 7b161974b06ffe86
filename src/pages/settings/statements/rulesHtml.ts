/*
 * Replaces the image markers in the text of the rules by img elements, built from the pictures
 * with the same ids.
 */
import type { LinkedPicture } from '../../../core/records'
import { imageMarker } from '../../../core/text/contentMarkers'
import { escapeAttribute } from '../../../core/text/markupText'

/**
 * Without the flag "g", replace would stop after the first marker.
 */
const images = new RegExp(imageMarker.source, 'g')

export const rulesHtml = (content = '', pictures: LinkedPicture[] = []): string =>
  content.replace(images, (marker, id: string) => {
    // The id in a marker is text, so a numeric item.id has to be converted before the strict
    // comparison.
    const picture = pictures.find((item) => String(item.id) === id)
    if (!picture) return marker
    const { url, width, height } = picture
    const value = (text: unknown) => escapeAttribute(String(text ?? ''))
    return `<img imgid="${value(id)}" src="${value(url)}" width="${value(width)}" height="${value(height)}">`
  })
