import type { ViewStatus } from '../../../core/records'

/** Status codes of the tabs in their order. Items that wait for the automatic scan have none. */
export const tabViewStatus: ViewStatus[] = ['0', '4', '1', '2']
