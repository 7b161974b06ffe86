import type { ResponseEnvelope } from '../../core/requests'

type Answer = Promise<ResponseEnvelope>
let latest: Answer | undefined

/** A browser shows the queue as soon as the page of a decision is left, answered or not. */
export function keepDecision<T extends Answer>(answer: T): T {
  latest = answer
  return answer
}

export const lastDecision = (): Answer | undefined => latest
