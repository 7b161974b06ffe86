import type { ViewStatus } from '../../../core/records'

/** What the services call the tabs; the last one, which waits for the scan, has no name. */
export const tabViewStatus: ViewStatus[] = ['0', '4', '1', '2']
