import type { Deferred } from './deferred'
import { type Entry, navigationEntry, whenPageLoaded } from './entries'
import { callHost, hostCallOptions, isXqh5Runtime } from './host'
import { LOG_LEVEL_KEY, sdkLog } from './log'
import type { ErrorRecord } from './plugins/errorRecord'
import type { FinishedRequest } from './plugins/InterceptRequestPlugin'
import type { StayTimeRecord } from './plugins/PstPlugin'
import type { TracingSegment } from './plugins/requestTracing'
import type { ClickRecord } from './plugins/TrackStructEventPlugin'
import { sessionId } from './session'
import { createId, sha1 } from './text'
import type { Core, EventRecord, TrackerConfig } from './types'

export interface PageViewEntry {
  pageViewId: string
  /** null for automatic page views. */
  pageCode: string | null
  startTime: number
  tstamp: number
  isHomePage: boolean
  isAutoTrack: boolean
  subPage: string
  url: string
  preUrl: string
  pageTitle: string
  drop?: boolean
}

const size = (width: number, height: number) => `${width}x${height}`

function documentSize(): string {
  const parts = [document.documentElement, document.body].filter(Boolean)
  return size(
    Math.max(...parts.map((part) => part.scrollWidth)),
    Math.max(...parts.map((part) => part.scrollHeight)),
  )
}

function timeZone(): string {
  const name = window.Intl?.DateTimeFormat?.().resolvedOptions().timeZone
  if (name) return name
  const hours = Math.round(-new Date().getTimezoneOffset() / 60)
  // Zone names of this form have the opposite sign: Etc/GMT-8 is UTC+8.
  return `Etc/GMT${hours > 0 ? '-' : '+'}${Math.abs(hours)}`
}

export class TrackerState {
  isFirstPv = true
  xhrMap = new Map<string, FinishedRequest[]>()
  fetchMap = new Map<string, FinishedRequest[]>()
  ajaxs: string[] = []
  segments: TracingSegment[] = []
  errorMap = new Map<string, ErrorRecord[]>()
  clickMap = new Map<string, ClickRecord[]>()
  pstMap = new Map<string, StayTimeRecord>()
  resourceList: EventRecord[] = []
  resourceListBeforeLoad: EventRecord[] = []
  promiseSuit = new Map<string, Deferred>()
  optEventList: EventRecord[] = []
  appBaseInfo = { man: '', mav: '', map: '' }
  config: TrackerConfig
  logLevel: unknown = ''
  enable?: boolean
  pvDataList: PageViewEntry[] = []
  userEnterpriseId?: string
  userId = ''
  historyList = [window.location.href, document.referrer]
  navigationResouceTiming?: Entry
  readonly isVex = true

  constructor(core: Core) {
    this.config = core.config
    this.enable = core.config.enable
    this.userEnterpriseId = core.config.userEnterpriseId
    core.hook.once('firstReportPv', () => {
      this.isFirstPv = false
    })
    whenPageLoaded().then(() => {
      this.navigationResouceTiming = navigationEntry()
    })
  }

  get appKey(): string {
    return this.config.appKey
  }

  get curPvData(): Partial<PageViewEntry> {
    return this.pvDataList[0] ?? {}
  }

  get prePvData(): Partial<PageViewEntry> {
    return this.pvDataList[1] ?? {}
  }

  get currentPageCode(): string | null | undefined {
    return this.curPvData.pageCode
  }

  get currentPageViewId(): string | undefined {
    return this.curPvData.pageViewId
  }

  get markUv(): string | undefined {
    return this.config.markuv || this.config.loginUid
  }

  get basicInfo(): EventRecord {
    const { config, userId } = this
    return {
      aid: config.appKey,
      cd: String(screen.colorDepth),
      co: '',
      cs: document.characterSet,
      ds: documentSize(),
      dtm: '',
      duid: sha1(this.markUv || createId()),
      e: '',
      eid: '',
      isTourist: config.markuv || userId ? 'false' : 'true',
      enterpriseId: config.enterpriseId,
      userEnterpriseId: this.userEnterpriseId,
      lang: navigator.language,
      p: config.platform,
      page: '',
      page_code: '',
      refr: '',
      res: size(screen.width, screen.height),
      sid: sessionId(),
      stm: String(Date.now()),
      tna: 'cf',
      tv: 'js-core-next-1.2.1',
      tz: timeZone(),
      uid: userId || undefined,
      url: '',
      userAgent: navigator.userAgent,
      vp: size(window.innerWidth, window.innerHeight),
      enableTourist: config.enableTourist,
      netEnv: config.netEnv,
      isDebug: Boolean(config.isDebug),
    }
  }

  isHomePage(): boolean {
    return document.readyState !== 'complete' || this.isFirstPv
  }

  setLogLevel(level: unknown): void {
    this.logLevel = level
    try {
      localStorage.setItem(LOG_LEVEL_KEY, String(level))
    } catch (error) {
      sdkLog.error(error)
    }
  }

  setUserEnterpriseId(id: unknown): void {
    if (typeof id === 'string') this.userEnterpriseId = id
  }

  setUserId(id: unknown): void {
    if (typeof id === 'string') this.userId = id
  }

  updatePvDataList(pageView: PageViewEntry): PageViewEntry[] {
    this.pvDataList.unshift(pageView)
    return this.pvDataList
  }

  dropPageViewId(pageViewId: string): void {
    if (!pageViewId) return
    const dropped = this.pvDataList.find((pageView) => pageView.pageViewId === pageViewId)
    if (dropped) dropped.drop = true
    this.promiseSuit.delete(pageViewId)
    this.clickMap.delete(pageViewId)
    this.errorMap.delete(pageViewId)
    this.resourceList = this.resourceList.filter((resource) => resource.pageViewId !== pageViewId)
  }

  /** Name and version of the surrounding app. If reading them fails, the next event tries again. */
  async getAppBaseInfo(): Promise<TrackerState['appBaseInfo']> {
    if (this.appBaseInfo.man) return this.appBaseInfo
    try {
      if (isXqh5Runtime) {
        const { appName, versionName } = await callHost('getAppInfo', hostCallOptions())
        this.appBaseInfo = { man: appName, mav: versionName, map: '' }
      } else {
        const { appName, version, host } = await callHost('getAppBaseInfo', hostCallOptions())
        this.appBaseInfo = { man: appName, mav: version, map: host?.appId }
      }
    } catch (error) {
      sdkLog.error(`获取app信息出错：${error}`)
    }
    return this.appBaseInfo
  }
}
