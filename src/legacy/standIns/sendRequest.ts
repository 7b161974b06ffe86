import { host } from '#host'
import { StatusCode } from '../../core/env'
import { appendQuery } from '../../core/page/url'
import { getAppVersion, isAndroid, isApp, isCorvel, isIOS } from '../../core/page/userAgent'
import { afterFetch } from '../../core/requests/afterFetch'
import type { sendRequest as currentSendRequest } from '../../core/requests/sendRequest'
import { webFetch } from '../../core/requests/webFetch'
import { appInfo } from '../../core/state/app'
import { createUuid, generateUuid } from '../../core/text/ids'
import { notifyApp } from '../appNotices'
import { appBridge } from '../bridge/appBridge'
import { hasAppBridge } from '../bridge/transport'
import { isLocalPage } from '../localPage'
import { findPrefetched, takePrefetched } from '../prefetched'
import { askToSignIn } from '../signIn'

type Send = typeof currentSendRequest
type Options = Parameters<Send>[0]

/** True if the app is too old to send requests for its pages. */
export function isOldApp(): boolean {
  const version = getAppVersion()
  return (version <= 9000000 && (isIOS() || isAndroid())) || (version <= 1000000 && isCorvel())
}
export const throughApp = isApp() && hasAppBridge() && !isOldApp()

/** The app can only transfer JSON. */
const isFile = ({ data, config }: Options) =>
  data instanceof FormData || data instanceof Blob || Boolean(config?.responseType)

/**
 * On iPhones, the browser sends the gift form, not the app. Test it in the app before you change
 * this.
 */
const isGiftForm = ({ url }: Options) => isIOS() && url === '/activityapi/services/api/v1/submit'

const needsBrowser = (options: Options) => !throughApp || isFile(options) || isGiftForm(options)

const fetchThroughApp = ({ url, method, params = {}, data = {}, headers, config }: Options) =>
  appBridge.qzFetch({
    url,
    method,
    params,
    data,
    header: { 'Content-Type': 'application/json', 'X-Tracerid': createUuid(), ...headers },
    maxTime: config?.timeout,
  })

/**
 * Requests through the browser have always contained these fixed values instead of the app's own.
 * So the services treat moderators as normal users.
 */
const pageHeaders = { version: '9000001', appMngModeSwitch: 'OFF' }

const sendThroughBrowser: Send = async (options) => {
  const answer = await webFetch({
    ...options,
    url: isLocalPage() ? appInfo.baseUrl + options.url : options.url,
    headers: { ...pageHeaders, ...options.headers },
    config: { timeout: 30000, ...options.config },
  })
  if (options.loginFlag && answer.status === StatusCode.NO_LOGIN) host.goLogin()
  return answer
}

const sendThroughAppIfPossible: Send = async (options) => {
  const { url, method, params, data } = options
  const key = findPrefetched({ method, url: appendQuery(url, params), data })
  if (!key && needsBrowser(options)) return sendThroughBrowser(options)

  const start = performance.now()
  const send = () => fetchThroughApp(options)
  const reply = (key ? takePrefetched(key, send) : send()).catch(() => null)
  const sending = { tag: 'qz', fetchId: generateUuid(), options, start } as const
  const answer = await afterFetch(await reply, sending)
  const { status, message } = answer
  // Don't log the query or the body, which may contain personal data. `status` can be a number.
  if (String(status) !== '0')
    host.logError('qz.fetch', { url: url.split('?')[0], method, status, message })
  return answer
}

export const sendRequest: Send = async (options) => {
  const answer = await sendThroughAppIfPossible(options)
  if (answer.status === '0') notifyApp(options)
  askToSignIn(options.url, answer.status)
  return answer
}
