/*
 * Sends named events to an analytics SDK that is imported at run time from a configured address.
 * Events pass through a module-level queue: until `initSensors` has finished they collect there,
 * afterwards `trackEvent` empties the queue at once. `trackViewDetail` builds the properties of a
 * post and takes the same path.
 */
import { host } from '#host'
import type { LocaleCode } from '../../locales'
import { isApp, isMobile, isOstrel, isWeChat } from '../page/userAgent'
import type { Post } from '../records'
import { ANALYTICS_SDK_URL } from '../settings'
import { buildPostTrackProps, buildViewDetailProps, type TrackedPost } from './postProps'
import { isTrustedScript } from './scriptSource'

interface AnalyticsSdk {
  init(settings: object): void
  login(userId: string): void
  registerPage(properties: object): void
  quick(command: 'autoTrack'): void
  track(eventName: string, properties?: object, callback?: () => void): void
}

interface TrackEvent {
  eventName: string
  properties?: object
  callback?: () => void
}

/**
 * Events with other names are dropped silently by `trackEvent`, so a new event has to be added
 * here first.
 */
const trackedEventNames = [
  'viewDetail',
  'post',
  'comment',
  'share',
  'search',
  'setFontSize',
  'aipageview',
]

/**
 * Stays undefined until the SDK is fully set up, which is what holds back `flushTrackQueue`.
 */
let sdk: AnalyticsSdk | undefined
const queue: TrackEvent[] = []

export interface SensorsOptions {
  sensorsUrl: string
  sensorsDistinctId?: string
  isGuest?: boolean
  lang?: LocaleCode
  showLog?: boolean
}

function clientType(): string {
  // The first match wins, so the mobile check decides between `h5` and `pc` just for clients that
  // are none of the three before it.
  if (isApp()) return 'app'
  if (isWeChat()) return 'weixin'
  if (isOstrel()) return 'ostrel'
  return isMobile() ? 'h5' : 'pc'
}

export async function initSensors({
  sensorsUrl,
  sensorsDistinctId = '',
  isGuest = true,
  lang = 'cn',
  showLog = false,
}: SensorsOptions): Promise<void> {
  if (!ANALYTICS_SDK_URL || !isTrustedScript(ANALYTICS_SDK_URL)) return
  try {
    const module = await import(/* @vite-ignore */ ANALYTICS_SDK_URL)
    // Accepts both a module with a default export and one that exports the functions directly.
    const loaded: AnalyticsSdk = module.default ?? module
    loaded.init({
      server_url: sensorsUrl,
      is_track_single_page: true,
      heatmap: { clickmap: 'default', scroll_notice_map: 'not_collect' },
      ...(isApp() && { app_js_bridge: true, use_app_track: true }),
      show_log: showLog,
    })
    if (!isGuest) loaded.login(sensorsDistinctId)
    loaded.registerPage({ is_login: !isGuest, client_type: clientType(), language: lang })
    loaded.quick('autoTrack')
    // Assigned after login and page properties, so that no queued event is sent without them. If a
    // step above throws, the error is logged, `sdk` stays undefined and the events remain queued.
    sdk = loaded
    flushTrackQueue()
  } catch (error) {
    host.logError('initSensors', error)
  }
}

function flushTrackQueue(): void {
  while (sdk && queue.length) {
    // The event leaves the queue before it is sent, so one whose `track` call throws is not sent
    // twice.
    const { eventName, properties, callback } = queue.shift()!
    sdk.track(eventName, properties, callback)
  }
}

export function trackEvent(eventName: string, properties?: object, callback?: () => void): void {
  if (!trackedEventNames.includes(eventName) || !ANALYTICS_SDK_URL) return
  queue.push({ eventName, properties, callback })
  flushTrackQueue()
}

export function trackViewDetail(post: TrackedPost | Post, address = window.location.href): void {
  // Without a `uuid` the event could not be assigned to a post, so nothing is sent.
  if (!post || typeof post !== 'object' || !post.uuid) return
  trackEvent('viewDetail', { ...buildViewDetailProps(post, address), ...buildPostTrackProps(post) })
}
