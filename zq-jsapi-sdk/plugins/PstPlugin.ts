/*
 * Adds up the time for which each page view is visible, in one record per page view in
 * `state.pstMap`. Window focus and a new page view start a stretch; blur, unload and the change to
 * another page view end it. `TimerPlugin` takes the durations out and deletes records of earlier
 * page views, so a record may be gone when a handler looks for it.
 */
import { sdkLog } from '../log'
import type { Core, Plugin } from '../types'

export interface StayTimeRecord {
  page_view_id: string
  page_code?: string | null
  page_title: string
  page_url?: string
  sub_page?: string
  start_time: number
  last_stay_time: number
  end_time: number
  switch_count: number
  /** Milliseconds for which the page was visible since `TimerPlugin` last read this record. */
  duration: number
  visible: boolean
}

/** Measures how long each page view was visible. */
export class PstPlugin implements Plugin {
  name = 'PstPlugin'
  /**
   * Sum of the stretches since the last `beforeTrackPv`. Unlike `duration` in a record, it isn't
   * set back when `TimerPlugin` reads the records.
   */
  totalDuration = 0
  private core!: Core

  apply(core: Core): void {
    this.core = core
    window.addEventListener('focus', () => this.visibleHandler())
    window.addEventListener('blur', () => this.hiddenHandler())
    window.addEventListener('beforeunload', () => this.hiddenHandler())
  }

  beforeTrackPv(): void {
    this.totalDuration = 0
  }

  afterTrackPv(): void {
    const { curPvData, prePvData } = this.core.state
    if (curPvData.pageViewId) this.visibleHandler(curPvData.pageViewId)
    if (prePvData.pageViewId) this.hiddenHandler(prePvData.pageViewId)
  }

  visibleHandler(id = this.core.state.currentPageViewId): void {
    const [pageView] = this.core.state.pvDataList
    if (!pageView || !id) return
    const { pstMap } = this.core.state
    const record = pstMap.get(id)
    if (record) {
      record.last_stay_time = Date.now()
      record.visible = true
      return
    }
    const { pageCode, url, subPage, tstamp } = pageView
    // The first stretch counts from the time stamp of the page view, not from this call.
    pstMap.set(id, {
      page_view_id: id,
      page_code: pageCode,
      page_title: document.title,
      page_url: url,
      sub_page: subPage,
      start_time: tstamp,
      last_stay_time: tstamp,
      end_time: tstamp,
      switch_count: 0,
      duration: 0,
      visible: document.visibilityState === 'visible',
    })
  }

  hiddenHandler(id = this.core.state.currentPageViewId): void {
    const record = this.core.state.pstMap.get(id ?? '')
    // A second call in a row changes nothing, so blur followed by unload counts once. With
    // `last_stay_time` 1000 and `now` 4000, the first call adds 3000 to `duration`.
    if (!record?.visible) return
    const now = Date.now()
    const stay = now - record.last_stay_time
    record.end_time = now
    record.last_stay_time = now
    record.switch_count++
    record.duration += stay
    record.visible = false
    this.totalDuration += stay
    const { appKey } = this.core.state
    if (record.page_code)
      sdkLog.log(
        `appKey: ${appKey} 页面编码: ${record.page_code} 累积停留时间: ${this.totalDuration}ms`,
      )
  }
}
