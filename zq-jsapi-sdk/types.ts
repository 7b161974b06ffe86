import type { ApiManager } from './apiManager'
import type { HookBus } from './hookBus'
import type { ReportManager } from './report/ReportManager'
import type { TrackerState } from './state'

export type EventRecord = Record<string, unknown>

/** Interceptors of the request library that the page uses. The SDK watches requests with them. */
export interface Interceptor {
  request: { use(watch: (request: Record<string, string>) => void): void }
  response: { use(watch: (response: Record<string, string | number>) => void): void }
}

export interface Plugin {
  name: string
  apply?(core: Core): void
  afterInit?(): void
  beforeReport?(event: EventRecord): void
  beforeTrackPv?(isAutomatic: boolean): void
  afterTrackPv?(): void
}

export interface UserConfig {
  appKey: string
  /** "web", or inside the messenger: "ostrel", "ostrel2" or "ostrelh5". */
  platform: string
  env: string
  edition: string
  /**
   * Features whose plug-ins are used. If missing, `OXMCoreNext` uses its default features, and
   * creates the global function `xqa` for the page's commands.
   */
  supports?: string[]
  isError?: number | boolean
  isAjax?: unknown
  storageType?: string
  authorization?: (callback: (token: string) => void) => void
  autoTrack?: unknown
  autoCollect?: unknown
  version?: string
  plugins?: Plugin[]
  enable?: boolean
  intervalUpload?: number
  debugConsole?: unknown
  markuv?: string
  loginUid?: string
  enterpriseId?: string
  userEnterpriseId?: string
  enableTourist?: unknown
  netEnv?: unknown
  isDebug?: unknown
  isFmp?: unknown
  subAppkeys?: unknown
  ABVersion?: string
  /** 2: requests get the headers `x-tracerid` and `sw8`. Other truthy values: only `x-tracerid`. */
  enableAPM?: number
  interceptor?: Interceptor
  freezeThreshold?: number
  whiteScreenPointThreshold?: number
  whiteScreenMaxDetectTime?: number
  whiteScreenPoints?: string
  whiteScreenDomSelectors?: string[]
}

export interface TrackerConfig extends UserConfig {
  supports: string[]
  appId?: string
  collectorUrl?: string
  collectorElementGroup: Record<string, string[]>
  collectorFilters: string[]
  fmpConfig: unknown[]
  trackerProperties: { switchName: string; switchValue: string | number }[]
}

/** The part of `OXMCoreNext` that plug-ins use. */
export interface Core {
  config: TrackerConfig
  state: TrackerState
  hook: HookBus
  apiManager: ApiManager
  reportManager: ReportManager
  callPlugin(name: string, member: string, args?: unknown[]): unknown
}
