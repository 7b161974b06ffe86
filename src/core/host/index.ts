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
 * Whether a native app opens and closes the pages, each in a web view of its own. Not the same as
 * `isPexa`: the build for older versions of the community app replaces this file.
 */
export const hostManagesPages = isPexa

export const host = chooseHost()

export type { LoadingOptions, ShareData, ToastOptions } from './slots'
export type * from './types'
