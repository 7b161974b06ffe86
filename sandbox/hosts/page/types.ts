import type { HostStorage } from './storage'

export type HostKind =
  'browser' | 'messenger' | 'app' | 'legacy-app' | 'messenger-web' | 'app-web' | 'pc'

export interface HostCall {
  id: string
  /**
   * A method of `ZQ`, the object with the app's functions. The prefix "fs." is for its file system,
   * "ext:" for the community's app, "qz:" for the old version of that app.
   */
  name: string
  args: unknown
  answer?: unknown
  state: 'waiting' | 'done' | 'failed' | 'silent'
  /** Package and route of the page that made the call. */
  page: string
}

export type Fault = 'fail' | 'silent' | 'missing'

export interface HostControls {
  kind: HostKind
  storage: HostStorage
  fire(type: string, value?: unknown): void
  /** Sends a message of the community app to this page. */
  bus(key: string, value?: unknown): void
  back(): void
  /** Sets the names that the next file picker returns. Without names, the user cancels it. */
  pick(...names: string[]): void
  /** Simulates that another page covers this one, or no longer does. */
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
