export type HostBridge = Record<
  string,
  // biome-ignore lint/suspicious/noExplicitAny: answers of the hosts differ from call to call
  ((...args: unknown[]) => Promise<any>) | undefined
>

export let hostBridge: HostBridge | undefined
export let isXqh5Runtime = false
export let isZqRuntime = false
export let isHostRuntime = false

/** A page may contain both bridges; `platform` decides which one is used. */
export function detectHost(platform: string): void {
  const { XQH5, ZQ } = window as { XQH5?: HostBridge; ZQ?: HostBridge }
  const bridge =
    platform === 'web' ? undefined : platform === 'ostrel2' ? (ZQ ?? XQH5) : (XQH5 ?? ZQ)
  // Keep the bridge of an earlier client, even if this one has the platform "web": a page has only
  // one host.
  if (!bridge) return
  hostBridge = bridge
  isXqh5Runtime = bridge === XQH5
  isZqRuntime = bridge === ZQ
  isHostRuntime = true
}

/** A copy for the host, because some hosts write into the options. */
export const hostCallOptions = (options: object = {}): object => ({ ...options })

export const hasHostCall = (name: string): boolean => typeof hostBridge?.[name] === 'function'

export const callHost = (name: string, ...args: unknown[]) => hostBridge![name]!(...args)
