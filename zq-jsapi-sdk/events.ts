import type { PageViewEntry } from './state'
import { createId } from './text'
import type { Core, EventRecord } from './types'

const schemaBase = 'dmm:com.qelvor.vex.xqa.analytics'
export const schemas = {
  extraDataSchema: `${schemaBase}/web_page_custom/jsonschema/1-0-0`,
  mainDataSchema: `${schemaBase}/web_page_performances/jsonschema/1-0-0`,
  coSchema: `${schemaBase}/contexts/jsonschema/1-0-0`,
  payloadSchema: `${schemaBase}/payload_data/jsonschema/1-0-4`,
  searchSchema: `${schemaBase}/site_search/jsonschema/1-0-0`,
  exceptionSchema: 'dmm:org.w3/ExceptionInfo/jsonschema/1-0-0',
}

export interface ContextItem {
  schema: string
  data: EventRecord
}

export const extraItem = (data: EventRecord): ContextItem => ({
  schema: schemas.extraDataSchema,
  data,
})
export const mainItem = (data: EventRecord): ContextItem => ({
  schema: schemas.mainDataSchema,
  data,
})

type View = Partial<PageViewEntry>

export const pageData = ({ url, pageViewId, pageTitle, pageCode, preUrl }: View) => ({
  url,
  pageViewId,
  pageTitle,
  pageCode,
  preUrl,
})

export const baseAppData = ({ state }: Core, view: View = state.curPvData) => ({
  isHomePage: view.isHomePage,
  channel: '',
  ABVersion: '',
  pageViewId: view.pageViewId,
  uid: state.userId,
  markUv: state.markUv,
})

export const appData = (core: Core, view?: View) => ({
  ...baseAppData(core, view),
  isFmp: core.config.isFmp,
  subAppKeys: core.config.subAppkeys,
  userId: core.state.userId,
})

export function buildEvent(
  core: Core,
  kind: string,
  items: ContextItem[],
  fields: EventRecord = {},
  view: View = core.state.curPvData,
): EventRecord {
  return {
    ...core.state.basicInfo,
    co: JSON.stringify({ schema: schemas.coSchema, data: items }),
    dtm: String(Date.now()),
    e: kind,
    eid: createId(),
    page: view.pageTitle,
    page_code: view.pageCode,
    url: view.url,
    refr: view.preUrl,
    ...fields,
  }
}

interface Gathered {
  clickDataSet?: EventRecord[]
  stayTimeDataSet?: EventRecord[]
  errorList?: object[]
  resourceList?: EventRecord[]
}

/** Builds the event "pst", which contains data that the plug-ins have collected. */
export function buildPst(core: Core, gathered: Gathered): EventRecord {
  const { clickDataSet = [], stayTimeDataSet = [], errorList = [], resourceList = [] } = gathered
  const ABVersion = core.config.ABVersion || ''
  const item = mainItem({
    ...pageData(core.state.curPvData),
    time: Date.now(),
    appData: { ...appData(core), ABVersion, clickDataSet, stayTimeDataSet },
    errorList,
    resourceList,
  })
  return buildEvent(core, 'pst', [item])
}

/** Pages can report an event for another application, by its key in the options. */
export function otherApp(options: object): EventRecord {
  const { appKey, appId } = options as EventRecord
  const aid = appKey || appId
  return aid ? { aid } : {}
}
