/*
 * Gathers errors from window listeners, from two framework hooks and, if `isError` is 2, from
 * `console.error`. All sources end in `pushErrors`, which completes the record, drops repeats and
 * files it in `state.errorMap` under the current page view. `TimerPlugin` empties that map, so the
 * memory of known errors is kept separately in `errorRecord`.
 */
import { insertSorted, isErrorLike } from '../lists'
import { safeCall } from '../log'
import type { Core, Plugin } from '../types'
import { wrapMethod } from '../wrap'
import { fromErrorEvent } from './elementErrors'
import { type ErrorInput, ErrorKind, type ErrorRecord, transformErrorData } from './errorRecord'
import { hookFramework, hookSecondFramework } from './frameworkHooks'

/**
 * A single 'x' gives the message 'Console Error: x' and no stack. With a position of 1 it gives
 * 'Console Error arguments[1]: x', and the label serves as the stack, so that each argument has a
 * line there too.
 */
function describeLogged(value: unknown, position?: number): { message: string; stack?: string } {
  const hasPosition = position !== undefined
  const label = `Console Error${hasPosition ? ` arguments[${position}]` : ''}`
  if (!isErrorLike(value))
    return { message: `${label}: ${value}`, stack: hasPosition ? label : undefined }
  const { message, stack } = value
  return {
    message: `${label}: ${message}`,
    stack: hasPosition || stack ? `${label}: ${stack}` : undefined,
  }
}

/** Collects errors, which `TimerPlugin` sends regularly. Equal errors count once per page view. */
export class TrackErrorPlugin implements Plugin {
  name = 'TrackErrorPlugin'
  errorRecord = new Map<string, Set<string>>()
  private core!: Core

  apply(core: Core): void {
    this.core = core
    this.addListeners()
  }

  addListeners(): void {
    const push = (input?: ErrorInput) => this.pushErrors(input)
    // The listener needs the capture phase (`true`): error events of elements that fail to load
    // don't bubble, so the window would otherwise miss them.
    window.addEventListener(
      'error',
      (event) => safeCall(() => push(fromErrorEvent(event)), [], '同步错误上报失败'),
      true,
    )
    window.addEventListener('unhandledrejection', (event) =>
      safeCall(() => this.pushRejection(event.reason), [], 'promise错误上报失败'),
    )
    safeCall(() => hookFramework(push), [], '框架错误监听失败')
    safeCall(() => hookSecondFramework(push), [], '框架错误函数监听失败')
    if (this.core.config.isError === 2 && typeof console?.error === 'function') this.watchConsole()
  }

  pushErrors(input?: ErrorInput, build = true): void {
    if (!input) return
    const record = this.transformErrorData(input, build)
    const { n, message, stack, extra, method, data } = record
    // The time is not part of the key, so the same error matches when it happens again.
    // `resourceUrl` keeps failures of different files apart although their other fields may be
    // equal.
    const key = [n, message, stack, extra, method, data?.resourceUrl].join('')
    const { state } = this.core
    const pageViewId = state.currentPageViewId ?? ''
    const known = this.errorRecord.get(pageViewId) ?? new Set()
    if (known.has(key)) return
    this.errorRecord.set(pageViewId, known.add(key))
    // There may be no list for this page view, either because this is its first error or because
    // the map has been drained. The new list must be in the map before the record goes in.
    const list: ErrorRecord[] = state.errorMap.get(pageViewId) ?? []
    state.errorMap.set(pageViewId, list)
    insertSorted(list, record, ({ startHighResTime }) => startHighResTime)
  }

  transformErrorData(input: ErrorInput, build = true): ErrorRecord {
    return transformErrorData(this.core, input, build)
  }

  /**
   * A promise can be rejected with any value: `reject(404)` is recorded as 'Uncaught (in promise)
   * 404' without a stack.
   */
  private pushRejection(reason: unknown): void {
    const { message, stack } = isErrorLike(reason)
      ? reason
      : { message: String(reason), stack: undefined }
    this.pushErrors({
      n: ErrorKind.UNHANDLEDREJECTION,
      message: `Uncaught (in promise) ${message}`,
      stack,
      fileName: window.location.href,
    })
  }

  private watchConsole(): void {
    const push = (args: unknown[]) => this.pushLogged(args)
    wrapMethod(
      console,
      'error',
      (previous) =>
        function (...args) {
          // The previous method runs first, so the page's own output comes before any recording.
          previous.apply(this, args)
          if (args.length) safeCall(push, [args], 'console.error错误上报失败')
        },
    )
  }

  private pushLogged(args: unknown[]): void {
    // If the first argument is an error, the others are ignored. An error followed by 'info' gives
    // one description, but 'info' followed by an error gives two, joined by a line break.
    const isSingle = args.length === 1 || isErrorLike(args[0])
    const parts = isSingle ? [describeLogged(args[0])] : args.map(describeLogged)
    this.pushErrors({
      n: ErrorKind.CONSOLE,
      fileName: window.location.href,
      message: parts.map(({ message }) => message).join('\n'),
      stack: isSingle ? parts[0].stack : parts.map(({ stack }) => stack).join('\n'),
      data: { type: 'Console Error' },
    })
  }
}
