import type { HostStorage } from './storage'

export type HostKind =
  'browser' | 'messenger' | 'app' | 'legacy-app' | 'messenger-web' | 'app-web' | 'pc'

export interface HostCall {
  id: string
  /**
   * The called function, such as "fetch" or "fs.copyFile". The community app's own functions start
   * with "ext:", those of its old version with "qz:".
   */
  name: string
  args: unknown
  answer?: unknown
  state: 'waiting' | 'done' | 'failed' | 'silent'
  /** The page that made the call, such as "detail#/index". */
  page: string
}

export type Fault = 'fail' | 'silent' | 'missing'

export interface HostControls {
  kind: HostKind
  storage: HostStorage
  fire(type: string, value?: unknown): void
  /** Simulates a message from the community app to this page. */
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
