import { stripTags } from '../../../core/text/markupText'
import { nameMedia } from './auditTexts'

const references: Record<string, string> = { amp: '&', gt: '>', lt: '<', quot: '"', nbsp: ' ' }

/** In one go: what was written as "&amp;lt;" has to read "&lt;". */
export const decodeText = (text = ''): string =>
  text.replace(/&(amp|gt|lt|quot|nbsp);/g, (_, name: string) => references[name])

/** Reported content as the words that were written. */
export const plainContent = (markup = ''): string =>
  decodeText(stripTags(nameMedia(markup), ' ')).trim()
