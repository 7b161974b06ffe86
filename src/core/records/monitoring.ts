import type { JsonText, Numeric } from './basics'

/**
 * Settings that the monitoring script loads from the analytics service. They are the whole
 * response, without `status` and `data` around them. Any other key is allowed too: it overwrites
 * the script's own setting of that name.
 */
export interface TrackerloadReply {
  appId: string
  /** Address that receives the reports, without "https://". */
  collectorUrl: string
  collectorElementGroup?: Record<string, string[]> | JsonText<Record<string, string[]>>
  /** Parts of addresses. The script does not report failed requests to them. */
  collectorFilters?: string[] | JsonText<string[]>
  fmpConfig?: unknown[] | JsonText<unknown[]>
  trackerProperties?:
    | { switchName: string; switchValue: Numeric }[]
    | JsonText<{ switchName: string; switchValue: Numeric }[]>
  /** false: the script sends no events. */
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
  // The fields below determine data that the script adds to every event.
  markuv?: string
  loginUid?: string
  enterpriseId?: string
  userEnterpriseId?: string
  enableTourist?: unknown
  netEnv?: unknown
  isDebug?: unknown
  [setting: string]: unknown
}
