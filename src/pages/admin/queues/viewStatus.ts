import type { ViewStatus } from '../../../core/records'

/** Status codes of the tabs of a review page: manual review, pre-review, approved, rejected. */
export const tabViewStatus: ViewStatus[] = ['0', '4', '1', '2']
