/*
 * Joins contacts into one line after a localized label; the result is empty if they are hidden or
 * there are none.
 */
import type { GiftFeedback } from '../../../core/records'
import { text } from '../../../locales'

export function formatMailContacts(show: unknown, contacts: GiftFeedback['mailContacts']): string {
  if (!show || !contacts?.length) return ''
  const people = contacts.map(({ name, k7account }) => [name, k7account].filter(Boolean).join(' '))
  return `${text('activity.mailContactsList')}${people.join('、')}`
}
