import type { ApiManager } from './apiManager'
import type { HookBus } from './hookBus'
import type { ReportManager } from './report/ReportManager'
import type { TrackerState } from './state'

export type EventRecord = Record<string, unknown>

/** What a page may hand over to watch the requests of its own host library. */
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
  /** "web", or a platform of the host messenger: "ostrel", "ostrel2", "ostrelh5". */
  platform: string
  env: string
  edition: string
  /** Features that choose plug-ins; a page that names them drives the client by itself. */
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
  /** 2: requests carry both tracing headers; another truthy value: only the id. */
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

/** The part of a client that its plug-ins use. */
export interface Core {
  config: TrackerConfig
  state: TrackerState
  hook: HookBus
  apiManager: ApiManager
  reportManager: ReportManager
  callPlugin(name: string, member: string, args?: unknown[]): unknown
}
