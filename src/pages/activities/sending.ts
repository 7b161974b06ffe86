import { storeBackData } from '../../core/navigation/backData'
import { isUnheard } from '../../core/requests/unheard'
import { requestTimeout } from '../../core/state/app'

/** What the page below gets of a form that was left before the service had answered. */
const UNANSWERED = 'unanswered'

/** A form may be left meanwhile, and where it is a web view of its own nobody hears the answer. */
export async function keepSending<T extends { status: unknown }>(request: Promise<T>): Promise<T> {
  const { href } = window.location
  void storeBackData(UNANSWERED)
  const answer = await request
  // Some services count their states in numbers.
  const isAnswered = !isUnheard({ ...answer, status: String(answer.status) })
  if (isAnswered && window.location.href === href) void storeBackData(null)
  return answer
}

const PAUSE = 2000

/**
 * Loads what a form may have changed, given what it handed back. As long as the service may still be
 * at it, `load` comes again until it answers that the change has arrived.
 */
export async function loadChange(result: unknown, load: () => Promise<boolean>): Promise<void> {
  const end = Date.now() + requestTimeout.value
  while (!(await load()) && result === UNANSWERED && Date.now() < end)
    await new Promise((resolve) => window.setTimeout(resolve, PAUSE))
}
