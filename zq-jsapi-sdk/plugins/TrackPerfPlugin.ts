/*
 * Measures how long each page view takes to load and sends the result as a `perf` event. For the
 * home page this is the first screen duration, for later ones the slowest request that
 * `ResourceObserver` finds. Measuring starts right after tracking, but sending waits until
 * `TrackPvPlugin` has settled the page view's entry in `promiseSuit`. Resources pass through the
 * list in `core.state`, which sending empties.
 */
import { baseAppData, buildEvent, mainItem, pageData } from '../events'
import { drainItems } from '../lists'
import { sdkLog } from '../log'
import type { PageViewEntry } from '../state'
import type { Core, Plugin } from '../types'
import { CustomEntryObserver } from './CustomEntryObserver'
import { firstScreenDuration, homePageResource, navigationMetrics } from './navigation'
import { ResourceObserver } from './ResourceObserver'

export class TrackPerfPlugin implements Plugin {
  name = 'TrackPerfPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.hook.once('firstReportPv', () => new CustomEntryObserver(core))
  }

  perforPage = navigationMetrics
  getHomePageResource = homePageResource

  async afterTrackPv(): Promise<void> {
    const { state } = this.core
    // Both values are read before the first await. Later another page view may be first in the
    // list, and `TrackPvPlugin` removes the entry from `promiseSuit` once it is resolved.
    const [pageView] = state.pvDataList
    const confirmation = state.promiseSuit.get(pageView.pageViewId)
    try {
      const duration = await (pageView.isHomePage
        ? this.measureHomePage(pageView)
        : this.measureLater(pageView))
      if (!Number.isFinite(duration)) return
      // Taken before the wait below, so the event carries the moment when measuring ended, not
      // when the page view was confirmed.
      const dtm = String(Date.now())
      // An automatic page view may still be discarded. Wait until that is decided, because `send`
      // empties the list of resources, which the page view that replaces it needs.
      if (confirmation?.status === 'pending') await confirmation.promise
      // This covers a page view that was discarded while measuring was still going on. One
      // discarded during the wait makes the await throw and ends in the catch block.
      if (confirmation?.status !== 'rejected') this.send(pageView, duration as number, dtm)
    } catch (reason) {
      // Errors of a discarded page view don't matter.
      if (confirmation?.status !== 'rejected') sdkLog.error(reason)
    }
  }

  private async measureHomePage(pageView: PageViewEntry): Promise<number | undefined> {
    const duration = await firstScreenDuration()
    const resource = await this.getHomePageResource(pageView)
    // `drop` is checked after the awaits because the page view may have been discarded meanwhile.
    // Its resource would otherwise stay in the shared list and go out with the next event.
    if (resource && !pageView.drop) this.core.state.resourceList.push(resource)
    return duration
  }

  private measureLater(pageView: PageViewEntry): Promise<number> {
    const { state, config, hook } = this.core
    const { startTime, pageViewId, isAutoTrack, url } = pageView
    const observer = new ResourceObserver({
      startTime,
      pageViewId,
      ajaxs: state.ajaxs,
      filters: config.collectorFilters,
    })
    const result = observer.resolver.promise!
    // The next page view normally ends this measurement. The exception is an automatic one for the
    // same address after the page reported this one itself: then the observer goes on. Since the
    // listener runs once, it is then left to its own time limit.
    hook.once('beforeTrackPv', (isAutomatic) => {
      const isRestoredPage = isAutomatic && !isAutoTrack && window.location.href === url
      if (!isRestoredPage) observer.stop()
    })
    return result
  }

  private send(pageView: PageViewEntry, duration: number, dtm: string): void {
    const { core } = this
    const { state, config } = core
    const { isHomePage, isAutoTrack, pageCode, url, subPage, startTime } = pageView
    const perfType = isHomePage ? 'load' : 'xqa'
    // `TimerPlugin` drains the same resource list, so a resource goes into whichever event is
    // built first.
    const item = mainItem({
      ...pageData(pageView),
      time: startTime,
      subPage,
      errorList: [],
      resourceList: drainItems(state.resourceList),
      senvaCheckList: [],
      performance: { ...this.perforPage(), type: 'xqa', perfType, duration, fmpData: {} },
      appData: {
        ...baseAppData(core, pageView),
        isFmp: config.isFmp,
        subAppKeys: config.subAppkeys,
        clickDataSet: [],
        stayTimeDataSet: [],
      },
    })
    const fields = { dtm, sub_page: subPage, duration, perf_type: perfType }
    core.reportManager.enqueueRequest(buildEvent(core, 'perf', [item], fields, pageView))

    const result = `${isHomePage ? '首屏性能:' : '非首屏性能:'} ${duration}ms`
    if (isAutoTrack) sdkLog.log(`appKey: ${state.appKey} 自动上报: ${url} ${result}`)
    if (pageCode) sdkLog.log(`appKey: ${state.appKey} 页面编码: ${pageCode} ${result}`)
  }
}
