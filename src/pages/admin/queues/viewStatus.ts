import type { ViewStatus } from '../../../core/records'

/**
 * 0: waits for review; 4: published before its review; 1: approved; 2: rejected. Keep this order:
 * the URL of a video's review page contains an index of this list.
 */
export const tabViewStatus: ViewStatus[] = ['0', '4', '1', '2']
