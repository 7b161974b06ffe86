/*
 * Lists the posts the user has viewed, with `postId` as the key for dropping repeats and deleting.
 * Paging and removal come from `createRecordList`, working on the history store.
 */
import type { Id, Numeric } from '../../../core/records'
import { createHistoryRecords } from '../../../core/user/recordStore'
import { createRecordList } from './recordList'

export interface HistoryEntry {
  postId: Id
  title?: string
  sectionName?: string
  viewCount?: Numeric
  commentCount?: Numeric
  url?: string
  pexUrl?: string
}

export const browseHistory = createRecordList<HistoryEntry>({
  store: createHistoryRecords<HistoryEntry>(),
  idField: 'postId',
  logTag: 'history',
  columns: ['postId', 'title', 'viewCount', 'commentCount', 'sectionName', 'h5Url', 'url'],
})
