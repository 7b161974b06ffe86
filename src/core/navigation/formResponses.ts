import { isUnanswered } from '../requests/confirmChange'
import { requestTimeout } from '../state/app'
import { storeBackData } from './backData'

/** What the page below gets of a form that was left before the service had answered. */
const UNANSWERED = 'unanswered'
let latest: Promise<{ status: unknown }> | undefined

/**
 * For what a form sends: the page below learns of it, whenever and however the form is left. Refusals
 * are told only with `tellsRefusal`, where one may mean that the page below shows something old.
 */
export async function reportToOpener<T extends { status: unknown }>(
  request: Promise<T>,
  tellsRefusal = false,
): Promise<T> {
  const { href } = window.location
  latest = request
  void storeBackData(UNANSWERED)
  const answer = await request
  if (latest === request) latest = undefined
  // Some services count their states in numbers.
  const status = String(answer.status)
  const isAnswered = !isUnanswered({ ...answer, status })
  // Anything but null tells of a change. Not an empty record: from the app it comes back as empty text.
  const mark = status === '0' || tellsRefusal ? { isSent: true } : null
  if (isAnswered && window.location.href === href) void storeBackData(mark)
  return answer
}

/** The answer that a form was left without; nobody hears it where that was a web view of its own. */
export const pendingResponse = async (result: unknown) =>
  result === UNANSWERED ? latest : undefined

const PAUSE = 2000

/**
 * Loads what a form may have changed, given what it handed back. As long as the service may still be
 * at it, `load` comes again until it answers that the change has arrived.
 */
export async function reloadUntilChanged(
  result: unknown,
  load: () => Promise<boolean>,
): Promise<void> {
  const end = performance.now() + requestTimeout.value
  while (!(await load()) && result === UNANSWERED && performance.now() < end)
    await new Promise((resolve) => window.setTimeout(resolve, PAUSE))
}
