/*
 * Turns the markup of reported content into plain text for display.
 */
import { stripTags } from '../../../core/text/markupText'
import { labelMedia } from './auditTexts'

const references: Record<string, string> = { amp: '&', gt: '>', lt: '<', quot: '"', nbsp: ' ' }

/** Decodes each entity only once: "&amp;lt;" becomes "&lt;", not "<". */
export const decodeText = (text = ''): string =>
  text.replace(/&(amp|gt|lt|quot|nbsp);/g, (_, name: string) => references[name])

/**
 * Entities are decoded after the tags are stripped, so a decoded "<" is never taken for the start
 * of a tag.
 */
export const plainContent = (markup = ''): string =>
  decodeText(stripTags(labelMedia(markup), ' ')).trim()
