import type { ViewStatus } from '../../../core/records'

/** Status codes of the tabs in their order. The tab of items that wait for the scan has none. */
export const tabViewStatus: ViewStatus[] = ['0', '4', '1', '2']
