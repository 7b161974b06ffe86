import { platform } from '../env'
import { isApp } from '../userAgent'
import { appHost, appPageHost } from './appHost'
import { browserHost } from './browserHost'
import { messengerHost } from './messengerHost'
import type { Host } from './types'

function chooseHost(): Host {
  if (platform !== 'pexa') return isApp() ? appPageHost : browserHost
  return isApp() ? appHost : messengerHost
}

/** The program that this page runs in; nothing else asks where it is. */
export const host = chooseHost()

export type { LoadingOptions, ShareData, ToastOptions } from './slots'
export type * from './types'
