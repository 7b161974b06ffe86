/*
 * Asks a moderator for confirmation in the moderators' dialog style and sends the request. `apply`
 * runs only if `confirmAndSend` reports success, and it is awaited, so callers continue after the
 * page has changed.
 */
import { type ConfirmedRequest, confirmAndSend } from '../../../components/overlays/confirmAndSend'
import { moderatorStyle } from '../../../components/overlays/confirmDialog'

interface Moderation<T> extends Omit<ConfirmedRequest<unknown, T>, 'question'> {
  question: string
  /** Shows the change on the page, after the request has succeeded. */
  apply: () => unknown
}

export async function moderate<T>({ question, apply, ...request }: Moderation<T>): Promise<void> {
  const options = { ...moderatorStyle, message: question }
  if (await confirmAndSend({ question: options, ...request })) await apply()
}
