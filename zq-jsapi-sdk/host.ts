/** The app around the page, as far as the kit calls it. */
export type HostBridge = Record<
  string,
  // biome-ignore lint/suspicious/noExplicitAny: answers of the hosts differ from call to call
  ((...args: unknown[]) => Promise<any>) | undefined
>

export let hostBridge: HostBridge | undefined
export let isXqh5Runtime = false
export let isZqRuntime = false
export let isHostRuntime = false

/** A page may carry leftovers of both bridges; the platform tells which one it was started for. */
export function detectHost(platform: string): void {
  const { XQH5, ZQ } = window as { XQH5?: HostBridge; ZQ?: HostBridge }
  const bridge =
    platform === 'web' ? undefined : platform === 'ostrel2' ? (ZQ ?? XQH5) : (XQH5 ?? ZQ)
  // One page lives in one host, also when a second client calls itself "web".
  if (!bridge) return
  hostBridge = bridge
  isXqh5Runtime = bridge === XQH5
  isZqRuntime = bridge === ZQ
  isHostRuntime = true
}

/** The hosts take plain records and some write into them. */
export const hostCallOptions = (options: object = {}): object => ({ ...options })

export const hasHostCall = (name: string): boolean => typeof hostBridge?.[name] === 'function'

export const callHost = (name: string, ...args: unknown[]) => hostBridge![name]!(...args)
