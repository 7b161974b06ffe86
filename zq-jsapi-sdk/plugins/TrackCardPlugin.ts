/*
 * Registers the `trackCardView` API and queues a `cv` event for each call that has a card code,
 * without collecting them first. Title and addresses come from the current page view, but the page
 * code comes from the caller, so the two may belong to different pages.
 */
import { baseAppData, buildEvent, extraItem, mainItem, otherApp } from '../events'
import { sdkLog } from '../log'
import type { Core, Plugin } from '../types'

interface Options {
  card_name?: string
  data?: unknown
  appKey?: string
  appId?: string
}

/** Reports which cards were visible: parts of a page that have an id for the statistics. */
export class TrackCardPlugin implements Plugin {
  name = 'TrackCardPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.apiManager.registApi('trackCardView', (pageCode, cardCode, options) =>
      this.trackCardView(pageCode, cardCode, options),
    )
  }

  trackCardView(pageCode: string, cardCode: string, options: Options): void {
    if (!cardCode) return
    const { core } = this
    const { state } = core
    const { pageTitle, url, preUrl } = state.curPvData
    // Falsy `data` is sent as an empty string, so 0 and false are lost here. `options` itself must
    // be an object, because its fields are read directly.
    const items = [
      extraItem({ card_name: options.card_name, data: options.data || '' }),
      mainItem({
        time: Date.now(),
        pageCode,
        cardCode,
        pageTitle,
        url,
        preUrl,
        appData: { ...baseAppData(core), userId: state.userId },
      }),
    ]
    const fields = { card_code: cardCode, page_code: pageCode, ...otherApp(options) }
    const event = buildEvent(core, 'cv', items, fields)
    sdkLog.log(`appkey: ${state.appKey} 卡片编码: ${cardCode} 关联的页面编码: ${pageCode}`)
    core.reportManager.enqueueRequest(event)
  }
}
