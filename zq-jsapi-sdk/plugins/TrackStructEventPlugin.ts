import { baseAppData, buildEvent, extraItem, mainItem, otherApp, pageData } from '../events'
import { hasOwn, isEmptyValue, pickKeys } from '../lists'
import { safeCall, sdkLog } from '../log'
import { createId, cutText, sha1 } from '../text'
import type { Core, EventRecord, Plugin } from '../types'
import { getCssSelector, getNameByDom, isHitBySelectors, matched } from './selectors'

interface Options {
  oxm_id?: string
  oxm_label?: string
  duration?: number
  label?: string
  value?: unknown
  url?: string
  worthState?: unknown
  eventCategory?: string
  data?: unknown
  appKey?: string
  appId?: string
}

const controlKeys = [
  'oxm_id',
  'oxm_label',
  'duration',
  'label',
  'value',
  'url',
  'worthState',
  'eventCategory',
] as const

export interface ClickRecord extends EventRecord {
  eid: string
  pageViewId?: string
}

/** The text of the element that the user has just clicked. */
function currentLabel(): string {
  try {
    const { event } = window as { event?: Event }
    const element = (event?.srcElement ?? event?.target) as HTMLElement | null | undefined
    // biome-ignore lint/performance/useDomNodeTextContent: hidden parts are no label for the user
    return element?.innerText || element?.textContent || element?.innerHTML || ''
  } catch {
    return ''
  }
}

/** Reports the use of controls, such as buttons and fields. */
export class TrackStructEventPlugin implements Plugin {
  name = 'TrackStructEventPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.apiManager.registApi('trackStructEvent', (options) => this.main(options))
    this.initAutoTrack()
  }

  isHitBySelectors = isHitBySelectors
  matched = matched
  getNameByDom = getNameByDom
  getCssSelector = getCssSelector

  main(options: Options = {}): void {
    const { core } = this
    const { state } = core
    const { curPvData } = state
    const controls = pickKeys(options, controlKeys)
    controls.oxm_label ||= currentLabel()
    controls.worthState = options.worthState ? '1' : '2'

    const { oxm_id, oxm_label, duration } = controls
    const items = [
      extraItem(hasOwn(options, 'data') ? { data: options.data } : {}),
      mainItem({
        ...pageData(curPvData),
        time: Date.now(),
        subPage: curPvData.subPage,
        controls,
        appData: { ...baseAppData(core), userId: state.userId },
      }),
    ]
    const fields = {
      sub_page: curPvData.subPage,
      oxm_id,
      oxm_label,
      se_la: oxm_label,
      se_va: duration,
      ...otherApp(options),
    }
    core.reportManager.enqueueRequest(buildEvent(core, 'se', items, fields))
    const { appKey, currentPageCode } = state
    sdkLog.log(`appkey: ${appKey} 控件编码: ${oxm_id} 关联的页面编码: ${currentPageCode}`)
  }

  initAutoTrack(): void {
    if (isEmptyValue(this.core.config.collectorElementGroup)) return
    document.addEventListener('click', (event) =>
      safeCall(() => this.capture(event), [], '控件自动上报失败'),
    )
  }

  private capture({ target, clientX, clientY }: MouseEvent): void {
    const { config, state } = this.core
    if (!(target instanceof Element)) return
    const { isHit, clickType } = isHitBySelectors(target, config.collectorElementGroup)
    if (!isHit) return
    const { pageViewId = '', url, pageTitle, pageCode, subPage } = state.curPvData
    const name = cutText(getNameByDom(target), 100)
    const record: ClickRecord = {
      eid: createId(),
      pageViewId,
      pageUrl: url,
      pageTitle,
      pageCode,
      subPage,
      screenWidth: screen.width,
      screenHeight: screen.height,
      minXOffset: clientX,
      maxXOffset: clientX,
      minYOffset: clientY,
      maxYOffset: clientY,
      clickType,
      clickTime: Date.now(),
      name,
      text: name,
      id: target.getAttribute('oxm_id') || target.id || sha1(target.outerHTML),
      nodeData: config.version?.startsWith('3.') ? getCssSelector(target) : undefined,
    }
    state.clickMap.set(pageViewId, [...(state.clickMap.get(pageViewId) ?? []), record])
  }
}
