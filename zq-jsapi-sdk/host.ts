export type HostBridge = Record<
  string,
  // biome-ignore lint/suspicious/noExplicitAny: answers of the hosts differ from call to call
  ((...args: unknown[]) => Promise<any>) | undefined
>

export let hostBridge: HostBridge | undefined
export let isXqh5Runtime = false
export let isZqRuntime = false
export let isHostRuntime = false

/**
 * Finds the object through which pages call the app around them, called the host. It is `ZQ` or
 * `XQH5`, depending on the version of the app. If a page has both, `platform` decides.
 */
export function detectHost(platform: string): void {
  const { XQH5, ZQ } = window as { XQH5?: HostBridge; ZQ?: HostBridge }
  const bridge =
    platform === 'web' ? undefined : platform === 'ostrel2' ? (ZQ ?? XQH5) : (XQH5 ?? ZQ)
  // A page can start several trackers. One with the platform "web" must not remove the bridge that
  // another one has found, because both run in the same app.
  if (!bridge) return
  hostBridge = bridge
  isXqh5Runtime = bridge === XQH5
  isZqRuntime = bridge === ZQ
  isHostRuntime = true
}

/** A copy, because some apps write into the options that they receive. */
export const hostCallOptions = (options: object = {}): object => ({ ...options })

export const hasHostCall = (name: string): boolean => typeof hostBridge?.[name] === 'function'

export const callHost = (name: string, ...args: unknown[]) => hostBridge![name]!(...args)
