import { platform } from '../env'
import { isApp } from '../page/userAgent'
import { appHost, appPageHost } from './appHost'
import { browserHost } from './browserHost'
import { messengerHost } from './messengerHost'
import type { Host } from './types'

function chooseHost(): Host {
  if (!hostManagesPages) return isApp() ? appPageHost : browserHost
  return isApp() ? appHost : messengerHost
}

/** Whether a program around this page opens and closes its pages and leaves them the title bar. */
export const hostManagesPages = platform === 'pexa'

/** The program that this page runs in; nothing else asks where it is. */
export const host = chooseHost()

export type { LoadingOptions, ShareData, ToastOptions } from './slots'
export type * from './types'
