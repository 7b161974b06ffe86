/*
 * Builds a `pv` event for each page view and stores the page view in the shared state. A call of
 * `trackPageView` queues its event at once; automatic page views, started by `apply` or by a new
 * address, wait in `state.promiseSuit`. The next automatic one releases those that wait, while a
 * call from the page discards them. The hooks `beforeTrackPv` and `afterTrackPv` surround each
 * page view, so that other plug-ins can finish the old one and start on the new one.
 */
import { highResNow } from '../clock'
import { Deferred } from '../deferred'
import { appData, buildEvent, extraItem, mainItem, otherApp, pageData } from '../events'
import { isErrorLike } from '../lists'
import { safeCall, sdkLog } from '../log'
import { keepSession } from '../session'
import type { PageViewEntry } from '../state'
import { createId } from '../text'
import type { Core, EventRecord, Plugin } from '../types'
import { wrapMethod } from '../wrap'

type Options = EventRecord & { customTitle?: string; sub_page?: string; data?: unknown }

/** Counts page views. With `autoTrack`, it also counts those that the page doesn't report. */
export class TrackPvPlugin implements Plugin {
  name = 'TrackPvPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    this.listenHistoryChange()
    core.apiManager.registApi('trackPageView', (code, options) => this.main(code, options))
    core.hook.on('beforeReport', keepSession)
    if (core.config.autoTrack) this.autoTrack()
  }

  /**
   * Sends the previous automatic page view. The new one waits until the next URL change, because
   * the page may still report it itself.
   */
  autoTrack(): void {
    const { config, state } = this.core
    if (!config.autoTrack) return
    // Must come before `main`, which adds the new page view to the same map; in the other order
    // the new one would be released at once.
    for (const waiting of Array.from(state.promiseSuit.values())) waiting.resolve('')
    this.main('', { data: 'autoTrack' })
  }

  listenHistoryChange(): void {
    const check = () => safeCall(() => this.updateHistoryList(window.location.href), [], '地址')
    window.addEventListener('hashchange', check)
    window.addEventListener('popstate', check)
    // Browsers fire neither `popstate` nor `hashchange` for these two methods, so they are
    // wrapped. The check follows the original call because only then does `location` hold the new
    // address.
    for (const name of ['pushState', 'replaceState'])
      wrapMethod(
        window.history,
        name,
        (previous) =>
          function (...args) {
            const result = previous.apply(this, args)
            check()
            return result
          },
      )
  }

  updateHistoryList(address: string): void {
    const { historyList } = this.core.state
    // One navigation can trigger several of these listeners, for example both `popstate` and
    // `hashchange`. The later ones find the address already first in the list and stop here.
    if (historyList[0] === address) return
    historyList.unshift(address)
    this.autoTrack()
  }

  main(code?: unknown, options: Options = {}): void {
    const { core } = this
    const { state, hook, reportManager } = core
    const isAutoTrack = options?.data === 'autoTrack'
    hook.emit('beforeTrackPv', isAutoTrack)

    const url = window.location.href
    const isNamed = typeof code === 'string'
    // A string `code` overrides a `pageCode` in the options, and an object `code` is merged over
    // them. Automatic page views arrive with an empty string and get null as their page code.
    const given: EventRecord = {
      pageCode: '',
      ...options,
      ...(isNamed ? { pageCode: isAutoTrack ? null : code } : isAutoTrack ? {} : (code as object)),
    }
    // `preUrl` is the newest address that differs from the present one: with '/b' and '/a' in the
    // list and '/b' open, it is '/a'. If there is none, it is empty.
    const pageView: PageViewEntry = {
      pageViewId: createId(),
      pageCode: given.pageCode as string | null,
      startTime: highResNow(),
      tstamp: Date.now(),
      isHomePage: state.isHomePage(),
      isAutoTrack,
      subPage: (given.sub_page as string) || '',
      url,
      preUrl: state.historyList.find((address) => address !== url) ?? '',
      pageTitle: options?.customTitle || document.title,
    }
    // Has to happen before `afterTrackPv` is emitted, because the plug-ins that handle that hook
    // read the page view from the state.
    state.updatePvDataList(pageView)
    const { pageViewId, pageTitle, tstamp } = pageView

    const page = { ...pageData(pageView), time: tstamp, appData: appData(core, pageView) }
    const event = buildEvent(core, 'pv', [extraItem(options ?? {}), mainItem(page)], {
      eid: pageViewId,
      page: pageTitle,
      ...otherApp(options ?? {}),
    })
    if (isAutoTrack) {
      // The entry in `promiseSuit` must exist before the hook runs, since `TrackPerfPlugin` looks
      // it up there.
      this.holdBack(pageViewId, event)
      hook.emit('afterTrackPv')
      return
    }
    // Discarding waits until the current task has ended. An automatic page view that starts later
    // in the same task, say through `pushState` right after this call, is thereby discarded too.
    window.setTimeout(() => {
      for (const waiting of Array.from(state.promiseSuit.values())) waiting.reject()
    }, 0)
    hook.emit('afterTrackPv')
    reportManager.enqueueRequest(event)
  }

  private holdBack(pageViewId: string, event: EventRecord): void {
    const { state } = this.core
    const deferred = new Deferred(pageViewId)
    state.promiseSuit.set(pageViewId, deferred)
    deferred
      .promise!.then(() => {
        state.promiseSuit.delete(pageViewId)
        // Don't read `reportManager` earlier: at the first page view it doesn't exist yet.
        return this.core.reportManager.enqueueRequest(event)
      })
      .catch((reason) => {
        // `main` rejects without a reason, and that means the page view is to be discarded. An
        // error-like reason comes from the sending above and is only logged.
        if (isErrorLike(reason)) sdkLog.error(reason)
        else state.dropPageViewId(pageViewId)
      })
  }
}
