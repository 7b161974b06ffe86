import { APP_LOCAL_ORIGIN } from '../core/settings'

/** Whether the app serves this page from its own files. */
export const isLocalPage = (): boolean =>
  ['file://', 'resource://', APP_LOCAL_ORIGIN].some((start) =>
    window.location.href.startsWith(start),
  )
