import type { HostStorage } from './storage'

export type HostKind =
  'browser' | 'messenger' | 'app' | 'legacy-app' | 'messenger-web' | 'app-web' | 'pc'

export interface HostCall {
  id: string
  /**
   * A method of `ZQ`, "fs.…" for its file system, "ext:…" for an event of the app's bridge, "qz:…"
   * for an operation of its older one.
   */
  name: string
  args: unknown
  answer?: unknown
  state: 'waiting' | 'done' | 'failed' | 'silent'
  /** The package and route that called. */
  page: string
}

export type Fault = 'fail' | 'silent' | 'missing'

/** What the simulated host offers to tests and to the sandbox's first page. */
export interface HostControls {
  kind: HostKind
  storage: HostStorage
  /** Sends an event to those who listen through `ZQ.addEventListener`. */
  fire(type: string, value?: unknown): void
  /** Sends a message of the community app to this page. */
  bus(key: string, value?: unknown): void
  /** The phone's back key. */
  back(): void
  /** Names of the sample files that the next pickers give; none: the picker is cancelled. */
  pick(...names: string[]): void
  /** Tells the page that another one covers it, or no longer does. */
  setCovered(covered: boolean): void
}

declare global {
  interface Window {
    __host?: HostControls
    __hostCalls?: HostCall[]
    __hostFaults?: Record<string, Fault>
    __hostPages?: import('./pages').PageStack
  }
}
