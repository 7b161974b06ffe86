/*
 * Checks custom events that the page reports, limits their texts and collects them in
 * `state.optEventList`. The whole list goes out as one `opt` event, either from `trackCustomEvent`
 * once 30 are waiting or from the timer, which at its threshold is content with one. Both ways end
 * in `reportOpt`, which empties the list.
 */
import { appData, buildEvent, mainItem, pageData } from '../events'
import { FlushTrigger, startHeartbeatTimer } from '../heartbeat'
import { sdkLog } from '../log'
import { createId, cutText } from '../text'
import type { Core, EventRecord, Plugin } from '../types'

interface Params {
  code?: unknown
  name?: unknown
  msg?: unknown
  duration?: unknown
  data?: unknown
  businessType?: string
  module?: string
  appId?: string
  appKey?: string
  type?: unknown
  result?: unknown
}

const PAUSE = 10000

/**
 * Returns the message for the first rule that is broken, or undefined for a valid event. A `code`
 * of 0 counts as empty, and `result` must be a real boolean, not 'true' or 1.
 */
function problem({ type, code, name, result }: Params): string | undefined {
  if (type !== 'INFO' && type !== 'ERROR') return 'event type 仅能传入 INFO 或 ERROR'
  if (!code || !name) return '自定义事件中的code, name不能为空'
  if (typeof result !== 'boolean') return '自定义事件中的result为boolean类型'
}

/** Copies plain records: the page may change them before the event is sent. */
function copied(data: unknown): unknown {
  // Other values become text: 5 gives '5' and the array [1, 2] gives '1,2'. The round trip through
  // JSON drops functions and undefined fields.
  if (Object.prototype.toString.call(data) === '[object Object]')
    return JSON.parse(JSON.stringify(data))
  return data === undefined || data === null || data === '' ? undefined : String(data)
}

const messageText = (msg: unknown): string | undefined => {
  if (msg === undefined || msg === null) return undefined
  // Objects are written as JSON first, since plain conversion to text would give '[object
  // Object]'.
  return cutText(typeof msg === 'object' ? JSON.stringify(msg) : msg, 512)
}

export class TrackCustomEventPlugin implements Plugin {
  name = 'TrackCustomEventPlugin'
  sizeThresholds = 30
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.apiManager.registApi('trackCustomEvent', (params) => this.trackCustomEvent(params))
    this.setTimer()
  }

  trackCustomEvent(params: Params = {}): void {
    const fault = problem(params)
    if (fault) {
      sdkLog.log(fault)
      return
    }
    const { type, code, name, result, module, msg, duration, businessType, data } = params
    const { optEventList } = this.core.state
    // `pageViewId` stays empty until `reportOpt` fills it in. `Number.isFinite` doesn't convert,
    // so a `duration` of '120' is dropped while 120 is kept.
    optEventList.push({
      aid: params.appId || params.appKey,
      type,
      code: cutText(code, 255),
      name: cutText(name, 512),
      result,
      module,
      msg: messageText(msg),
      duration: Number.isFinite(duration) ? duration : undefined,
      businessType: businessType || 'common',
      data: copied(data),
      eid: createId(),
      time: Date.now(),
      pageViewId: '',
    })
    if (optEventList.length >= this.sizeThresholds) this.reportOpt()
  }

  setTimer(): void {
    // An `intervalUpload` of 0 also falls back to `PAUSE`.
    startHeartbeatTimer({
      thresholdTime: this.core.config.intervalUpload || PAUSE,
      excuteCbBeforeUnload: true,
      callback: (trigger) => {
        const least = trigger === FlushTrigger.THRESHOLD ? 1 : this.sizeThresholds
        if (this.core.state.optEventList.length >= least) this.reportOpt()
      },
    })
  }

  reportOpt(): void {
    const { core } = this
    const { state } = core
    const eid = createId()
    // `splice(0)` empties the shared array in place, so events that arrive later go into the next
    // report. Each item gets the id of this `opt` event as its `pageViewId`; the id of the actual
    // page view is in `appData`.
    const optEventList: EventRecord[] = state.optEventList
      .splice(0)
      .map((item) => ({ ...item, pageViewId: eid }))
    const item = mainItem({
      ...pageData(state.curPvData),
      time: Date.now(),
      appData: { ...appData(core), pageViewId: state.currentPageViewId || createId() },
      optEventList,
    })
    core.reportManager.enqueueRequest(buildEvent(core, 'opt', [item], { eid }))
  }
}
