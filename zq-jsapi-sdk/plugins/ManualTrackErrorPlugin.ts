import { buildPst } from '../events'
import { isErrorLike } from '../lists'
import { safeCall } from '../log'
import { cutText } from '../text'
import type { Core, Plugin } from '../types'
import { type ErrorInput, ErrorKind, type ErrorRecord, transformErrorData } from './errorRecord'

/** If the page reports a text, the SDK creates the error. Remove its own frames from the stack. */
const OWN_FRAMES = 3

function keptLines(stack: string, isOwn: boolean): string {
  const lines = stack.split('\n')
  const skipped = isOwn && lines.length > OWN_FRAMES ? OWN_FRAMES : 0
  return lines
    .filter((line, i) => line.length <= 1024 && !(i >= 1 && i <= skipped))
    .map((line) => line.replace(/\((error: .*)\)/, '$1'))
    .join('\n')
}

function extraText(extra: unknown): string {
  try {
    return cutText(typeof extra === 'string' ? extra : JSON.stringify(extra || ''), 1024)
  } catch {
    return ''
  }
}

/** Errors that the page reports itself join the send queue at once. Others are collected first. */
export class ManualTrackErrorPlugin implements Plugin {
  name = 'ManualTrackErrorPlugin'
  private core!: Core

  apply(core: Core): void {
    this.core = core
    core.apiManager.registApi('trackException', (error, options) => {
      const isGiven = isErrorLike(error)
      const failure = isGiven ? error : new Error(String(error))
      safeCall(() => this.trackException(failure, options, !isGiven), [], '手动上报失败')
    })
  }

  transformErrorData(input: ErrorInput, build = true): ErrorRecord {
    return transformErrorData(this.core, input, build)
  }

  private trackException(error: Error, options?: { extra?: unknown }, isOwn = false): void {
    const { core } = this
    const { message, stack } = error
    const record = this.transformErrorData({
      n: ErrorKind.JS,
      fileName: '',
      message,
      stack: keptLines(stack ?? '', isOwn),
      extra: extraText(options?.extra ?? ''),
    })
    core.reportManager.enqueueRequest(buildPst(core, { errorList: [record] }))
  }
}
