/*
 * Registers two APIs for a search within the site: `trackSiteSearch` reports the search as an `ss`
 * event, `trackSiteSearchEvent` an action on its results as an `sse` event. What ties them
 * together is `unique_key`, which the page has to pass to both. Each call goes through `send`,
 * which adds page and app data and queues the event straight away.
 */
import {
  appData,
  buildEvent,
  type ContextItem,
  extraItem,
  otherApp,
  pageData,
  schemas,
} from '../events'
import { pickKeys } from '../lists'
import { createId } from '../text'
import type { Core, EventRecord, Plugin } from '../types'

interface SearchOptions {
  unique_key?: string
  category?: string
  appKey?: string
  appId?: string
}

interface ResultOptions extends EventRecord {
  keyword?: string
  unique_key?: string
  appKey?: string
  appId?: string
}

/**
 * `ResultOptions` accepts arbitrary fields, but just these keys are picked for the extra item. A
 * new option has to be added here to get into it.
 */
const resultKeys = [
  'keyword',
  'summary',
  'data',
  'unique_key',
  'service_id',
  'action_type',
  'action_name',
  'source_app_id',
  'action_position_absolute',
  'content_url',
]

export class TrackSearchPlugin implements Plugin {
  name = 'TrackSearchPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.apiManager.registApi('trackSiteSearch', (keyword, resultTotal, pageSize, options) =>
      this.trackSiteSearch(keyword, resultTotal, pageSize, options),
    )
    core.apiManager.registApi('trackSiteSearchEvent', (content, position, pageNum, options) =>
      this.trackSiteSearchEvent(content, position, pageNum, options),
    )
  }

  trackSiteSearch(
    keyword: string,
    resultTotal: number,
    pageSize: number,
    options: SearchOptions,
  ): void {
    // Without a `unique_key` each call gets a new id, which isn't returned. A page that wants to
    // link later actions to this search must therefore supply its own.
    const { unique_key: uniqueKey = createId(), category = '' } = options
    const search = { keyword, pageSize, resultTotal, uniqueKey }
    this.send('ss', { category, unique_key: uniqueKey }, search, {
      keyword,
      result_total: resultTotal,
      page_size: pageSize,
      unique_key: uniqueKey,
      ...otherApp(options),
    })
  }

  trackSiteSearchEvent(
    content: string,
    position: number,
    pageNum: number,
    options: ResultOptions,
  ): void {
    // A missing key becomes an empty string here, as a new id would match no search. The defaults
    // replace undefined but not null.
    const { keyword = '', unique_key: uniqueKey = '' } = options
    const use = { keyword, uniqueKey, content, pageNum }
    this.send('sse', pickKeys(options, resultKeys), use, {
      action_position: position,
      content,
      keyword,
      unique_key: uniqueKey,
      page_num: pageNum,
      ...otherApp(options),
    })
  }

  /**
   * `search` is spread after the page data and the time, so its values win where names coincide;
   * `appData` comes last and can't be replaced by it.
   */
  private send(kind: string, extra: EventRecord, search: EventRecord, fields: EventRecord): void {
    const { core } = this
    const item: ContextItem = {
      schema: schemas.searchSchema,
      data: {
        ...pageData(core.state.curPvData),
        time: Date.now(),
        ...search,
        appData: appData(core),
      },
    }
    core.reportManager.enqueueRequest(buildEvent(core, kind, [extraItem(extra), item], fields))
  }
}
