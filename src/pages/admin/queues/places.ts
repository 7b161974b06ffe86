/*
 * Turns a place in a list, meaning section, page number and last loaded page, into the parameters
 * of the various list services. Without a last page, the functions describe the start of the list.
 */
import type { AuditListPage, AuditListParams, Id, ImageAudit } from '../../../core/records'
import type { AuditKind, ImageListQuery, KindListQuery, ReportListParams } from '../api'
import type { Place } from './types'

// Request parameters for one page of a list. Each service expects them in its own format.

const PAGE_SIZE = 20

/**
 * The default for `id` applies to undefined only. Passing null keeps null in the request.
 */
export function numberedPage(
  { sectionId, page, last }: Place,
  id: Id | null | undefined = last?.id,
): AuditListParams {
  const start = { currentPage: page, pageSize: PAGE_SIZE, sectionId }
  if (!last) return start
  const lastTime = last.lastTime ?? ''
  return { ...start, lastTime, id, pageParam: { lastTime, id: last.id ?? '' } }
}

/**
 * Continues after the last item of the loaded page instead of the page's own id. If that page was
 * empty, null prevents the fallback to that id.
 */
export const pageAfterItem = (place: Place<{ id: Id }>): AuditListParams =>
  numberedPage(place, place.last?.list.slice(-1)[0]?.id ?? null)

export const kindPage = (dataType: AuditKind, { sectionId, last }: Place): KindListQuery => ({
  dataType,
  sectionId,
  pageSize: PAGE_SIZE,
  lastTime: last?.lastTime ?? '',
  id: last?.id,
})

export function imagePage(
  status: ImageListQuery['status'],
  { sectionId, last }: Place<ImageAudit>,
): ImageListQuery {
  const { list = [], lastTime = '' } = last ?? {}
  // The shared page type lacks this field, hence the cast.
  const { lastProcessedTime = '' } = (last ?? {}) as Partial<
    AuditListPage<ImageAudit> & { lastProcessedTime: ImageListQuery['lastProcessedTime'] }
  >
  // A page with fewer than 20 images sends an empty `lastAuditId`: after 20 images it is the id of
  // the twentieth, after 19 it is empty.
  return {
    sectionId,
    status,
    pageSize: PAGE_SIZE,
    lastCreationDate: lastTime,
    lastProcessedTime,
    lastAuditId: list.length >= PAGE_SIZE ? list[list.length - 1].auditId : '',
  }
}

export const reportPage = (
  denounceStatus: ReportListParams['denounceStatus'],
  { sectionId, page, last }: Place,
): ReportListParams => ({
  denounceStatus,
  currentPage: page,
  pageParam: { lastTime: last?.lastTime ?? '', pageSize: PAGE_SIZE, id: last?.id },
  type: 'all',
  sectionId,
  startTime: 0,
  endTime: 0,
})
