import { isUnanswered } from '../requests/confirmChange'
import { CHANGE_CHECK_DELAY } from '../retry/retryDelays'
import { requestTimeout } from '../state/app'
import { storeBackData } from './backData'

/** Result of a form that the user left while its request was pending. */
const UNANSWERED = 'unanswered'
let latest: Promise<{ status: unknown }> | undefined

/**
 * Stores the state of a form's request as the form's result. So the page that opened the form knows
 * about the change even if the user goes back early. Set `reloadsIfRejected` if a rejected request
 * means that the opening page shows outdated data.
 */
export async function reportToOpener<T extends { status: unknown }>(
  request: Promise<T>,
  reloadsIfRejected = false,
): Promise<T> {
  const { href } = window.location
  latest = request
  void storeBackData(UNANSWERED)
  const answer = await request
  if (latest === request) latest = undefined
  // Some services send the status as a number.
  const status = String(answer.status)
  const isAnswered = !isUnanswered({ ...answer, status })
  // Not an empty object: in the community app's storage, {} means "no value", like null.
  const change = status === '0' || reloadsIfRejected ? { isSent: true } : null
  if (isAnswered && window.location.href === href) void storeBackData(change)
  return answer
}

/**
 * The response to a form that the user left early. Undefined if the form had its own web view,
 * whose pending requests this page can't access.
 */
export const pendingResponse = async (result: unknown) =>
  result === UNANSWERED ? latest : undefined

/**
 * Reloads data that a form may have changed. If the user left the form while its request was
 * pending, `load` is repeated until it returns true, for changed data, or the request times out.
 */
export async function reloadUntilChanged(
  result: unknown,
  load: () => Promise<boolean>,
): Promise<void> {
  const end = performance.now() + requestTimeout.value
  while (!(await load()) && result === UNANSWERED && performance.now() < end)
    await new Promise((resolve) => window.setTimeout(resolve, CHANGE_CHECK_DELAY))
}
