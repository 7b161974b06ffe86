import type { JsonText, Numeric } from './basics'

/** Sent without the usual envelope. The monitoring kit copies every key into its settings. */
export interface TrackerloadReply {
  appId: string
  /** Without "https://". */
  collectorUrl: string
  // The service can send the next four as JSON text.
  collectorElementGroup?: Record<string, string[]> | JsonText<Record<string, string[]>>
  /** Requests to these addresses are not reported; should contain the collector's own address. */
  collectorFilters?: string[] | JsonText<string[]>
  fmpConfig?: unknown[] | JsonText<unknown[]>
  trackerProperties?:
    | { switchName: string; switchValue: Numeric }[]
    | JsonText<{ switchName: string; switchValue: Numeric }[]>
  /** false: the kit sends no events. */
  enable?: boolean
  /** Milliseconds between reports. */
  intervalUpload?: number
  enableAPM?: number
  isFmp?: unknown
  subAppkeys?: unknown
  ABVersion?: string
  freezeThreshold?: number
  whiteScreenPointThreshold?: number
  whiteScreenMaxDetectTime?: number
  whiteScreenPoints?: string
  whiteScreenDomSelectors?: string[]
  // Copied into every event.
  markuv?: string
  loginUid?: string
  enterpriseId?: string
  userEnterpriseId?: string
  enableTourist?: unknown
  netEnv?: unknown
  isDebug?: unknown
  [setting: string]: unknown
}
