/*
 * Sends two kinds of events built from what the host app answers: `wv` with a version string, and
 * `apm` with startup timings and device fields. Both start at the `afterInit` hook, and `apm` is
 * sent again at `firstReportPv`. Each goes through `send`, which adds the current page view and
 * queues the event. A host call that fails is logged, and that report is then left out.
 */
import { appData, baseAppData, buildEvent, mainItem, pageData } from '../events'
import { callHost, hasHostCall, hostCallOptions, isXqh5Runtime, isZqRuntime } from '../host'
import { sdkLog } from '../log'
import { createId } from '../text'
import type { Core, EventRecord, Plugin } from '../types'

type Times = Record<string, number>

const requestInfo = (name: string): Promise<Record<string, string>> =>
  callHost(name, hostCallOptions())

/**
 * Durations are differences between two host time stamps: `createWebview` 1000 and `moduleCreated`
 * 1800 give a `startupDuration` of 800. A stamp that is absent makes its differences NaN. The
 * `eid` passed in is that of the enclosing event and becomes `pageViewId`; the record gets an id
 * of its own.
 */
const startupPerformance = (times: Times, eid: string): EventRecord => ({
  applicationCreateDuration: times.moduleCreated - times.createInstance,
  applicationCreateTime: times.createInstance,
  eid: createId(),
  pageViewId: eid,
  startupDuration: times.moduleCreated - times.createWebview,
  startupTime: times.createWebview,
  loadResourceTime: times.resourceLoaded - times.loadResource,
  // The server expects this spelling.
  WebViweDuration: times.webviewIsCreated - times.createWebview,
  PeDuration: times.appIsCreated - times.createApp,
  DataLoadDuration: times.initialDataIsReady - times.makePageInitialData,
})

/**
 * Without `getDeviceInfo` the four keys are still present, as empty strings. The two runtimes use
 * different names for the model, platform and system version; only `deviceID` is common to both.
 */
async function deviceFields(): Promise<EventRecord> {
  if (!hasHostCall('getDeviceInfo')) return { mm: '', md: '', osn: '', osv: '' }
  const { deviceID, ...device } = await requestInfo('getDeviceInfo')
  return isZqRuntime
    ? { mm: device.deviceModel, md: deviceID, osn: device.platform, osv: device.system }
    : { mm: device.deviceName, md: deviceID, osn: device.osType, osv: device.osVersion }
}

export class OstrelVersionPlugin implements Plugin {
  name = 'OstrelVersionPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.hook.once('afterInit', () => {
      this.reportWv()
      this.reportApm()
    })
    core.hook.once('firstReportPv', () => this.reportApm())
  }

  private get man(): string {
    return isXqh5Runtime ? 'ostrel' : 'ostrel2'
  }

  async reportWv(): Promise<void> {
    if (!hasHostCall('getAppInfo') && !hasHostCall('getAppBaseInfo')) return
    try {
      const mav = isXqh5Runtime
        ? (await requestInfo('getAppInfo')).versionName
        : (await requestInfo('getAppBaseInfo')).version
      this.send('wv', appData(this.core), { man: this.man, mav })
    } catch (error) {
      sdkLog.error('获取ostrel版本失败', error)
    }
  }

  async reportApm(): Promise<void> {
    const eid = createId()
    const name = isZqRuntime ? 'getZqPerformance' : 'performance'
    try {
      const appStartupPerformance = hasHostCall(name)
        ? startupPerformance((await requestInfo(name)) as unknown as Times, eid)
        : {}
      const { isFmp, subAppkeys: subAppKeys } = this.core.config
      const data = { ...baseAppData(this.core), isFmp, subAppKeys, appStartupPerformance }
      this.send('apm', data, { eid, man: this.man, ...(await deviceFields()) })
    } catch (error) {
      sdkLog.error(error)
    }
  }

  /**
   * Reads `curPvData` when called, which is after the awaits of both callers, so the event belongs
   * to the page view that is current once the host has answered.
   */
  private send(kind: string, data: EventRecord, fields: EventRecord): void {
    const { curPvData } = this.core.state
    const item = mainItem({ ...pageData(curPvData), time: curPvData.tstamp, appData: data })
    this.core.reportManager.enqueueRequest(buildEvent(this.core, kind, [item], fields))
  }
}
