import type { GiftFeedback } from '../../../core/records'
import { text } from '../../../locales'

/** Lists the contacts for gifts that are picked up inside the company. */
export function formatMailContacts(show: unknown, contacts: GiftFeedback['mailContacts']): string {
  if (!show || !contacts?.length) return ''
  const people = contacts.map(({ name, k7account }) => [name, k7account].filter(Boolean).join(' '))
  return `${text('activity.mailContactsList')}${people.join('、')}`
}
