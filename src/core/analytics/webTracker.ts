/*
 * Loads the tracker script into the page and holds back page views until it runs. `initXqa` checks
 * the settings, then `loadXqaScript` creates a placeholder `window.xqa` that records commands, and
 * adds the script element. Once the script has loaded, the user is set first and the waiting views
 * follow. Failed downloads are repeated after the delays in `TRACKER_DELAYS`.
 */
import { TRACKER_DELAYS } from '../retry/retryDelays'
import {
  ANALYTICS_HOST,
  ANALYTICS_TEST_HOST,
  PEXA_GATEWAY_HOST,
  PEXA_GATEWAY_TEST_HOST,
} from '../settings'
import { isTrustedScript } from './scriptSource'
import type { OxmConfig } from './types'

type Xqa = ((...command: unknown[]) => void) & { q?: unknown[][] }
const trackerWindow = window as { xqa?: Xqa }

let isLoaded = false
const waiting: (() => void)[] = []

/**
 * Reaches the placeholder or the running tracker, whichever `window.xqa` holds at that moment.
 * Before either exists, the command is lost.
 */
export const callXqa = (...command: unknown[]) => trackerWindow.xqa?.(...command)

/**
 * Callbacks run in the order they were added. They stay in `waiting` if the script never loads.
 */
export function whenTrackerLoads(send: () => void): void {
  if (isLoaded) send()
  else waiting.push(send)
}

interface TrackerStart {
  data: OxmConfig
  userId: string
  platform?: 'web' | 'ostrel' | 'vaprel'
  debug?: boolean
}

export function initXqa(start: TrackerStart): void {
  const { env, appKeys } = start.data ?? {}
  if (!env || !appKeys) {
    console.warn('初始化OXM失败，缺少必要参数env或appKeys')
    return
  }
  // An environment without a key of its own loads no tracker and gives no warning.
  const appKey = appKeys[env]
  if (appKey) loadXqaScript(start, appKey)
}

const GATEWAY_FILE = '/vaprel/mag/fg/ProxyForDownLoad/xqa_f/dist/oxm_f.js'
const FILE = '/dist/oxm_f.js'

/**
 * `vaprel` uses the gateway just for beta: in production it shares `ANALYTICS_HOST` with `web`.
 * `ostrel` uses the gateway in both cases.
 */
function scriptAddress(platform: TrackerStart['platform'], isBeta: boolean): string {
  if (platform === 'ostrel') {
    return (isBeta ? PEXA_GATEWAY_TEST_HOST : PEXA_GATEWAY_HOST) + GATEWAY_FILE
  }
  if (!isBeta) return ANALYTICS_HOST + FILE
  return platform === 'vaprel' ? PEXA_GATEWAY_TEST_HOST + GATEWAY_FILE : ANALYTICS_TEST_HOST + FILE
}

function loadXqaScript(start: TrackerStart, appKey: string, retries = 0): void {
  if (isLoaded || document.getElementById('oxm_f')) return
  // Without the queue `q`, `xqa` is the running tracker. With `q`, it is the placeholder created
  // below, left by a failed download: try again.
  if (trackerWindow.xqa && !trackerWindow.xqa.q) return

  const { userId, platform = 'web', debug = false, data } = start
  const isBeta = data.env === 'beta'
  const address = scriptAddress(platform, isBeta)
  if (!isTrustedScript(address)) return

  if (!trackerWindow.xqa) {
    const queue: Xqa = (...command) => queue.q!.push(command)
    queue.q = []
    trackerWindow.xqa = queue
  }
  const script = document.createElement('script')
  const TRACKER_CONFIG = {
    platform: platform === 'vaprel' ? 'web' : platform,
    edition: 'vex',
    env: isBeta ? 'beta' : 'prod',
    appKey,
    src: address,
  }
  // Set on the element before it is added to the page, so the settings are in place when the
  // script runs.
  Object.assign(script, { TRACKER_CONFIG })
  script.async = true
  script.id = 'oxm_f'
  // The date limits caching to one day.
  script.src = `${address}?_${new Date().toISOString().slice(0, 10)}`
  script.onload = () => {
    if (userId) callXqa('setUserId', userId)
    callXqa('setLogLevel', debug ? 'debug' : null)
    // Set before the loop, so a view reported from inside a callback is sent directly instead of
    // joining a list that has already been emptied.
    isLoaded = true
    for (const send of waiting.splice(0)) send()
  }
  script.onerror = () => {
    // Without this, the check for `oxm_f` at the top would end the next attempt.
    script.remove()
    // `retries` is the index of the next delay. Past the end of the list it is undefined, and the
    // attempts stop.
    const delay = TRACKER_DELAYS[retries]
    if (delay) window.setTimeout(() => loadXqaScript(start, appKey, retries + 1), delay)
  }
  document.head.appendChild(script)
}
