import type { Page } from '../../components/usePagedList'
import type { ResponseEnvelope } from '../../core/requests'

/** The next page starts after the last entry. An empty page ends the list. */
export function pageAfter<T>({
  data,
  ...response
}: ResponseEnvelope<T[]>): ResponseEnvelope<Page<T, T>> {
  if (response.status !== '0' || !Array.isArray(data)) return response
  return { ...response, data: { items: data, next: data[data.length - 1] ?? null } }
}
