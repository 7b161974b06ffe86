/*
 * Turns mention markers into links that carry the maskid, or into plain spans if link is false;
 * the third captured group stays inside the element, after the name.
 */
import { mentionMarker } from '../../core/text/contentMarkers'
import { element } from './markup'

const mentions = new RegExp(mentionMarker.source, 'g')

export const renderMentions = (html: string, link = true): string =>
  html.replace(mentions, (_, name, maskid, blank) => {
    const content = `@${name}${blank}`
    if (!link) return element('span', {}, content)
    const attributes = { target: '_blank', contenteditable: 'false', maskid }
    return element('a', { class: 'system_user_at_link', ...attributes }, content)
  })
