import { settings } from '../settings'
import { cutText } from '../text'
import type { UserConfig } from '../types'

interface Failure {
  config?: Partial<UserConfig>
  error?: string | { xhr?: { status?: number } }
  type: string
}

/** Reports that this analytics client didn't start, because the page already had one. */
export function sendFailureReport({ config = {}, error, type }: Failure): void {
  const { gatewayHost, gatewayTestHost, scheme } = settings
  const proxy = '/vaprel/mag/ProxyForText/xqa_p'
  const url = config.env === 'beta' ? `${gatewayTestHost}${proxy}/xqa/p` : gatewayHost + proxy
  const record = {
    eid: '',
    aid: config.appKey ?? '',
    dtm: String(Date.now()),
    muv: '',
    url: cutText(window.location.href, 2083),
    t: type,
    platform: config.platform ?? '',
    status: String((typeof error === 'object' && error.xhr?.status) || '0'),
    msg: error ?? '',
  }
  try {
    window
      .fetch(scheme + url, {
        method: 'post',
        headers: { 'Content-Type': 'application/json' },
        credentials: 'include',
        body: JSON.stringify({ failData: [record] }),
      })
      .catch(() => {})
  } catch {
    // Old web views have no fetch. The report isn't important enough for a fallback.
  }
}
