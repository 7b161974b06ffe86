import { appData, buildEvent, mainItem, pageData } from '../events'
import type { PageViewEntry } from '../state'
import { createId } from '../text'
import type { Core, Plugin } from '../types'
import { onCLS, onFCP, onFID, onINP, onLCP, onTTFB } from './vitals'

const metrics = { CLS: onCLS, FCP: onFCP, FID: onFID, LCP: onLCP, TTFB: onTTFB, INP: onINP }
type Metric = keyof typeof metrics

/** Reports web vitals. All except INP belong to the first page view, so they wait for it. */
export class WebVitalsPlugin implements Plugin {
  name = 'WebVitalsPlugin'
  needReported = Object.keys(metrics) as Metric[]
  cachedData: Partial<Record<Metric, number>> = {}
  firstPvData?: PageViewEntry
  private core?: Core

  constructor() {
    for (const name of this.needReported)
      metrics[name]((value) => {
        this.cachedData[name] = value
        this.report(name, value)
      })
  }

  apply(core: Core): void {
    this.core = core
    core.hook.once('firstReportPv', () => this.captureFirstPvData())
  }

  captureFirstPvData(): void {
    const { pvDataList, promiseSuit } = this.core!.state
    // Skip automatic page views that are not sent yet: the page may replace them by its own.
    const isCertain = ({ drop, pageViewId }: PageViewEntry) => !drop && !promiseSuit.has(pageViewId)
    const first = pvDataList.slice().reverse().find(isCertain)
    this.firstPvData = first && { ...first }
    for (const name of this.needReported) this.report(name, this.cachedData[name])
  }

  report(name: Metric, value?: number): void {
    const { core } = this
    if (!core || value === undefined) return
    const pageView = name === 'INP' ? core.state.curPvData : this.firstPvData
    if (!pageView?.pageViewId) return
    const { tstamp, isHomePage, subPage } = pageView
    const metric = {
      category: name,
      eid: createId(),
      duration: Math.round(value),
      dtm: Date.now(),
    }
    const { eid, duration, dtm } = metric
    const item = mainItem({
      ...pageData(pageView),
      time: tstamp,
      isHomePage,
      subPage,
      performance: {
        type: name,
        perfType: name,
        duration,
        fmpData: { pageViewId: pageView.pageViewId, fmp: metric },
      },
      appData: appData(core, pageView),
    })
    const fields = { dtm, eid, duration, perf_type: name }
    core.reportManager.enqueueRequest(buildEvent(core, 'perf', [item], fields, pageView))
  }
}
