import { isPexa } from '../env'
import { isApp } from '../page/userAgent'
import { appHost, appPageHost } from './appHost'
import { browserHost } from './browserHost'
import { messengerHost } from './messengerHost'
import type { Host } from './types'

function chooseHost(): Host {
  if (!hostManagesPages) return isApp() ? appPageHost : browserHost
  return isApp() ? appHost : messengerHost
}

/**
 * Whether a native app opens and closes the pages, each in a web view of its own. Unlike `isPexa`,
 * this is also true in older versions of the community app: the build for them replaces this file.
 */
export const hostManagesPages = isPexa

export const host = chooseHost()

export type { LoadingOptions, ShareData, ToastOptions } from './slots'
export type * from './types'
