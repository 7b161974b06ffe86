import type { HostStorage } from './storage'

export type HostKind =
  'browser' | 'messenger' | 'app' | 'legacy-app' | 'messenger-web' | 'app-web' | 'pc'

export interface HostCall {
  id: string
  /**
   * A method of the object `ZQ`, such as "fetch" or "fs.copyFile". Calls to the community app
   * itself start with "ext:", calls to its old version with "qz:".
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
  /** Sets the files that the next file picker returns. Without names, it acts as if cancelled. */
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
