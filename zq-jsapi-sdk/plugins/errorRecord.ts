import { highResNow } from '../clock'
import { createId, cutText } from '../text'
import type { Core } from '../types'

export enum ErrorKind {
  JS = 'js',
  DOM = 'dom',
  RESOURCE = 'resource',
  CONSOLE = 'console',
  AJAX = 'ajax',
  FRAMEWORK = 'framework',
  FRAMEWORK2 = 'framework2',
  UNHANDLEDREJECTION = 'unhandledrejection',
}

export interface ErrorRecord {
  n: ErrorKind
  t: number
  msg?: string
  message?: string
  stack?: string
  method?: string
  data?: { resourceUrl?: string; [member: string]: unknown }
  extra?: string
  startHighResTime: number
  eid: string
  pageViewId?: string
  pageCode?: string | null
  isCurAutoPV?: boolean
  xtracerid?: string
  duration?: number
}

export interface ErrorInput extends Partial<ErrorRecord> {
  n: ErrorKind
  fileName?: string
  line?: number
  col?: number
  target?: string
}

function build(input: ErrorInput): Partial<ErrorRecord> & { n: ErrorKind } {
  const { n, message, stack, extra, fileName, line, col, target, eid } = input
  return {
    n,
    t: Date.now(),
    msg: stack || message,
    message,
    stack,
    method: n === ErrorKind.RESOURCE ? 'GET' : undefined,
    data: input.data ?? { resourceUrl: cutText(fileName, 300), line, col, target },
    extra,
    eid,
    pageViewId: input.pageViewId,
    pageCode: input.pageCode,
  }
}

/** If `isNew` is false, `input` is already an error record. */
export function transformErrorData({ state }: Core, input: ErrorInput, isNew = true): ErrorRecord {
  const record = isNew ? build(input) : input
  return {
    t: Date.now(),
    ...record,
    startHighResTime: highResNow(),
    eid: record.eid || createId(),
    pageViewId: record.pageViewId ?? state.currentPageViewId,
    pageCode: record.pageCode ?? state.currentPageCode,
    isCurAutoPV: state.curPvData.isAutoTrack,
  }
}
