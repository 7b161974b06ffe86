/*
 * Gathers clicks, errors, resources and stay times from `core.state` into one event. A heartbeat
 * timer calls `check`, which moves finished stay times into `stayTimeDataSet` and decides whether
 * enough is waiting. `reportPst` then drains all four sources, so the next event starts with new
 * data.
 */
import { buildPst } from '../events'
import { FlushTrigger, startHeartbeatTimer } from '../heartbeat'
import { countItems, drainItems } from '../lists'
import { sdkLog } from '../log'
import { createId } from '../text'
import type { Core, Plugin } from '../types'
import type { StayTimeRecord } from './PstPlugin'

const HEARTBEAT = 500
const THRESHOLD = 10000
const FIRST_REPORT = 100

/** Sends the data that other plug-ins collect: every 10 seconds, or as soon as there is a lot. */
export class TimerPlugin implements Plugin {
  name = 'TimerPlugin'
  sizeThresholds = 30
  stayTimeDataSet: StayTimeRecord[] = []
  uninstallTimer: () => void = () => {}
  private core!: Core

  apply(core: Core): void {
    this.core = core
    // With `autoTrack`, `TrackPvPlugin` has already counted the first page view.
    if (core.state.pvDataList.length) this.setTimer()
    else core.hook.once('afterTrackPv', () => this.setTimer())
    core.hook.once('firstReportPv', () => window.setTimeout(() => this.reportPst(), FIRST_REPORT))
  }

  setTimer(): void {
    this.uninstallTimer = startHeartbeatTimer({
      heartbeatTime: HEARTBEAT,
      thresholdTime: THRESHOLD,
      excuteCbBeforeUnload: true,
      callback: (trigger) => this.check(trigger),
    })
  }

  private check(trigger: FlushTrigger): boolean {
    try {
      const { clickMap, errorMap, resourceList } = this.core.state
      const waiting = countItems([clickMap, errorMap, resourceList, this.getStayTimeData()])
      // With 12 items waiting, a `THRESHOLD` trigger sends them, while other triggers need 30.
      // With nothing waiting, no trigger sends.
      if (waiting < (trigger === FlushTrigger.THRESHOLD ? 1 : this.sizeThresholds)) return false
      this.reportPst()
    } catch (error) {
      sdkLog.error(error)
    }
    return true
  }

  /**
   * Reading has side effects: each duration is set to 0 so that it isn't counted again, and
   * records of earlier page views are deleted. The copy is needed because the live record goes on
   * changing. A stretch still running is not included, since `PstPlugin` adds it only when it
   * ends.
   */
  getStayTimeData(): StayTimeRecord[] {
    const { pstMap, currentPageViewId } = this.core.state
    for (const [id, record] of Array.from(pstMap)) {
      if (record.duration > 0) this.stayTimeDataSet.push({ ...record })
      record.duration = 0
      if (id !== currentPageViewId) pstMap.delete(id)
    }
    return this.stayTimeDataSet
  }

  /**
   * Doesn't collect stay times itself: it sends those that earlier checks moved to
   * `stayTimeDataSet`.
   */
  reportPst(): void {
    const { core } = this
    const { clickMap, errorMap, resourceList } = core.state
    const event = buildPst(core, {
      clickDataSet: drainItems(clickMap),
      stayTimeDataSet: drainItems(this.stayTimeDataSet).map((stay) => ({
        ...stay,
        eid: createId(),
      })),
      errorList: drainItems(errorMap),
      resourceList: drainItems(resourceList),
    })
    core.reportManager.enqueueRequest(event)
  }
}
