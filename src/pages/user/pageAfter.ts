import type { Page } from '../../components/usePagedList'
import type { ResponseEnvelope } from '../../core/requests'

/** Lists of the space go on after their last entry and end with an empty page. */
export function pageAfter<T>({
  data,
  ...answer
}: ResponseEnvelope<T[]>): ResponseEnvelope<Page<T, T>> {
  if (answer.status !== '0' || !Array.isArray(data)) return answer
  return { ...answer, data: { items: data, next: data[data.length - 1] ?? null } }
}
