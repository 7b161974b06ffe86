/*
 * Collects what the start of the page depends on: the build settings, the query behind the hash
 * and the object that the host app puts on the window. The other entry modules take these values
 * from here.
 */
import { baseUrlTable } from '../core/settings'

export interface BuildConfig {
  hasConsole: string
  env: string
  versionName: string
  hash: string
}

export type PageQuery = Record<string, string>

export interface Entry {
  packageName: string
  config: Partial<BuildConfig>
  query: PageQuery
  platform: 'pexa' | 'h5'
  isPro: boolean
}

export interface HostObject {
  openWebview?: unknown
  fetch?: (url: string, options: object) => Promise<{ data?: unknown }>
  log?: (entry: { type: string; content: string }) => void
}

export const hostObject = (): HostObject | undefined => (window as { ZQ?: HostObject }).ZQ

export const isDevServer = (): boolean => window.location.href.includes('app-dev')

export function parseQuery(): PageQuery {
  const query: PageQuery = {}
  // The query follows the route inside the hash: `#/list?boxid=7` gives `boxid=7`. Without a `?`
  // the result is an empty query.
  const text = window.location.hash.split('?')[1] ?? ''
  new URLSearchParams(text).forEach((value, key) => {
    // If a key is repeated, the last value wins.
    query[key] = value
  })
  return query
}

export function readEntry(packageName: string, config: Partial<BuildConfig> = {}): Entry {
  const query = {
    env: config.env ?? '',
    isGuest: '0',
    darkmode: '0',
    isAdminMng: 'OFF',
    ...parseQuery(),
  }
  // `env` becomes part of request paths, and anybody can write a link: allow only known values.
  const isKnown = Object.keys(baseUrlTable).some((key) => key.split('_')[0] === query.env)
  // Must come before `isPro` is computed, which relies on the checked value.
  if (!isKnown) query.env = config.env ?? ''
  return {
    packageName,
    config,
    query,
    platform: hostObject()?.openWebview ? 'pexa' : 'h5',
    isPro: query.env === 'prod',
  }
}
