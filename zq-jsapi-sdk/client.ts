import { ApiManager } from './apiManager'
import { HookBus, type Listener } from './hookBus'
import { detectHost } from './host'
import { hasOwn } from './lists'
import { MARK, sdkLog } from './log'
import { builtInPlugins } from './plugins'
import { authorisedRequest, openRequest, parseConfigField, trackerloadUrl } from './remoteConfig'
import { sendFailureReport } from './report/failureReport'
import { collectorAddress, ReportManager } from './report/ReportManager'
import { keepSession } from './session'
import { settings } from './settings'
import { TrackerState } from './state'
import type { Core, Plugin, TrackerConfig, UserConfig } from './types'

export enum SdkStatus {
  PROCESSING = 0,
  TRACKERLOAD_FINISHED = 1,
  DONE = 2,
  FAILED = 3,
}

type Command = [name: string, ...args: unknown[]]

const kitWindow = window as {
  xqa?: (...command: Command) => unknown
  __OXM_INS__?: OXMCoreNext[]
}

const defaults = () => ({
  supports: [
    'perf',
    'se',
    'ss',
    'error',
    'ajaxIntercept',
    'pst',
    'customEvent',
    'manualError',
    'webVitals',
    'whiteScreen',
  ],
  isError: 1,
  storageType: 'localStorage',
})

const replyFields = {
  collectorElementGroup: {},
  collectorFilters: [],
  fmpConfig: [],
  trackerProperties: [],
}

/** Merges records; later ones win, but undefined never overwrites a value. */
function layer(...records: object[]): Record<string, unknown> {
  const result: Record<string, unknown> = {}
  for (const record of records) {
    for (const [key, value] of Object.entries(record)) {
      // A `__proto__` from the server would replace the prototype of the settings.
      if (value !== undefined && key !== '__proto__') result[key] = value
    }
  }
  return result
}

/** The monitoring client of one application. */
export class OXMCoreNext implements Core {
  pluginsMap = new Map<string, Plugin>()
  buffered: Command[] = []
  status = SdkStatus.PROCESSING
  isPexcodeBase = true
  defaultConfig = defaults()
  userConfig!: UserConfig
  config!: TrackerConfig
  hook!: HookBus
  state!: TrackerState
  apiManager!: ApiManager
  reportManager!: ReportManager

  constructor(userConfig: UserConfig) {
    if (!userConfig?.supports) {
      this.isPexcodeBase = false
      if (hasOwn(window, 'xqa')) {
        this.refuseSecondScript(userConfig)
        return
      }
      kitWindow.xqa = this.xqa.bind(this)
    }
    const missing = (['appKey', 'platform', 'env', 'edition'] as const).find(
      (key) => (userConfig?.[key] ?? '') === '',
    )
    if (missing) {
      sdkLog.error(`${missing}不能为空`)
      this.status = SdkStatus.FAILED
      return
    }
    const appKey = String(userConfig.appKey).replace(/\.debug$/, '')
    detectHost(userConfig.platform)
    kitWindow.__OXM_INS__ ??= []
    if (kitWindow.__OXM_INS__.some((client) => client.userConfig?.appKey === appKey)) {
      sdkLog.error(`已经使用${appKey}初始化了一个oxm实例，不能重复初始化`)
      return
    }
    kitWindow.__OXM_INS__.push(this)
    this.userConfig = { ...userConfig, appKey }
    keepSession()
    try {
      this.fetchTrackerload()
    } catch (error) {
      this.fail(error)
    }
  }

  /** Runs a command of the page, or queues it until the client is ready. */
  xqa(...command: Command): unknown {
    try {
      if (this.status === SdkStatus.DONE) return this.apiManager.executeApi(...command)
      if (this.status === SdkStatus.TRACKERLOAD_FINISHED && command[0] === 'setUserId') {
        this.buffered = [command]
        this.init()
      } else this.buffered.push(command)
    } catch (error) {
      sdkLog.error(error)
    }
  }

  callPlugin(name: string, member: string, args: unknown[] = []): unknown {
    const plugin = this.pluginsMap.get(name) as unknown as Record<string, unknown> | undefined
    if (!plugin) {
      sdkLog.warn('未找到对应的插件')
      return
    }
    if (!(member in plugin)) sdkLog.warn('未找到插件对应的方法')
    const method = plugin[member]
    if (typeof method === 'function') return method.apply(plugin, args)
  }

  fetchTrackerload(): Promise<void> {
    const url = trackerloadUrl(this.userConfig)
    const authorised = authorisedRequest(this.userConfig, url)
    if (authorised) return authorised.then((reply) => this.transformJson(reply)).catch(() => {})
    return openRequest(this.userConfig, url)
      .then((reply) => this.transformJson(reply))
      .catch((error) => console.error(`${MARK} 请求失败`, error))
  }

  transformJson(reply: unknown): void {
    this.status = SdkStatus.TRACKERLOAD_FINISHED
    const received = typeof reply === 'string' ? JSON.parse(reply) : reply
    if (!hasOwn(received, 'appId')) {
      console.error(`${MARK} 请求失败`, reply)
      this.status = SdkStatus.FAILED
      return
    }
    const fields: Record<string, unknown> = {}
    for (const [key, fallback] of Object.entries(replyFields))
      fields[key] = parseConfigField(received[key], fallback)
    const config = layer(this.defaultConfig, this.userConfig, received, fields)
    this.config = config as unknown as TrackerConfig
    // Ignore requests to the collector: each report would cause another one.
    const { collectorUrl, collectorFilters } = this.config
    if (collectorUrl)
      this.config.collectorFilters = [...collectorFilters, collectorAddress(collectorUrl)]
    const isOff = (name: string) =>
      this.config.trackerProperties.some(
        (entry) => entry?.switchName === name && String(entry.switchValue) === '0',
      )
    const off = [isOff('detectWhiteScreen') && 'whiteScreen', isOff('detectFreeze') && 'freeze']
    this.config.supports = this.config.supports.filter((feature) => !off.includes(feature))
    this.init()
  }

  init(): void {
    if (this.status === SdkStatus.DONE) return
    try {
      this.hook = new HookBus()
      this.state = new TrackerState(this)
      this.apiManager = new ApiManager()
      this.hook.on('afterInit', () => this.doWhenAfterInit())
      this.registPlugins()
      const { config } = this
      config.autoTrack = hasOwn(config, 'autoTrack')
        ? Boolean(config.autoTrack)
        : hasOwn(config, 'autoCollect')
          ? Boolean(config.autoCollect)
          : config.version === '3.0'
      this.reportManager = new ReportManager(this, {
        collectorUrl: config.collectorUrl ? settings.scheme + config.collectorUrl : '',
        autoTrack: config.autoTrack as boolean,
      })
      this.status = SdkStatus.DONE
      this.hook.emit('afterInit')
    } catch (error) {
      this.fail(error)
    }
  }

  doWhenAfterInit(): void {
    const { config, state } = this
    const setAppKey = (key: string) => {
      config.appKey = key
    }
    const commands: Record<string, Listener> = {
      getAppKey: () => config.appKey,
      getAppId: () => config.appKey,
      setAppkey: setAppKey,
      setAppId: setAppKey,
      getPageCode(callback?: unknown) {
        if (typeof callback === 'function') callback(state.currentPageCode)
        return state.currentPageCode
      },
      setLogLevel: (level: unknown) => state.setLogLevel(level),
      setUserEnterpriseId: (id: unknown) => state.setUserEnterpriseId(id),
      setUserId: (id: unknown) => state.setUserId(id),
    }
    for (const name of Object.keys(commands)) this.apiManager.registApi(name, commands[name])
    for (const command of this.buffered) this.xqa(...command)
  }

  registPlugins(): void {
    const { config, hook } = this
    const own = Array.isArray(config.plugins) ? config.plugins : []
    config.plugins = [...builtInPlugins(config), ...own]
    for (const plugin of config.plugins) {
      if (!plugin || typeof plugin !== 'object') continue
      this.pluginsMap.set(plugin.name, plugin)
      if (typeof plugin.apply === 'function') plugin.apply(this)
      for (const name of ['afterInit', 'beforeReport', 'afterTrackPv', 'beforeTrackPv'] as const) {
        const listener = plugin[name] as Listener | undefined
        if (typeof listener === 'function') hook.on(name, listener.bind(plugin))
      }
    }
  }

  private refuseSecondScript(config: UserConfig): void {
    console.log(`${MARK} pexa码已通过远程引入的方式加载OXM`)
    const script = document.getElementById('oxm_f') as { TRACKER_CONFIG?: UserConfig } | null
    const appKey = script?.TRACKER_CONFIG?.appKey ?? ''
    const error = `pexa码通过远程引入的方式加载OXM，使用的埋码key是${appKey}`
    sendFailureReport({ config, error, type: 'repeated_initialization' })
  }

  private fail(error: unknown): void {
    this.status = SdkStatus.FAILED
    sdkLog.error(error)
  }
}
