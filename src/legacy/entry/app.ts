/*
 * A small bridge for the code that runs before the main program. Each operation becomes a message
 * with its numeric code, which `execOp` sends as JSON. With `callBack: true` the promise waits for
 * the app's answer, otherwise it resolves once the message is sent.
 */
import { type AppBridgeMessage, createCaller } from '../bridge/caller'
import { DoSomeType, type Operation } from '../bridge/operations'

interface AppWindow {
  oc_QzJsCallApp?: (message: string) => void
  QzJsCallApp?: { doSomeOpenInQzApp: (message: string) => void }
}
const app = window as AppWindow

export const hasApp = (): boolean => Boolean(app.oc_QzJsCallApp || app.QzJsCallApp)

function nativeCall(message: AppBridgeMessage): void {
  const text = JSON.stringify(message)
  if (app.oc_QzJsCallApp) app.oc_QzJsCallApp(text)
  else app.QzJsCallApp?.doSomeOpenInQzApp(text)
}

/** The main program uses another prefix: both count callbacks from 1, so the names would clash. */
const execOp = createCaller({ prefix: 'qzJsCallApp_callBack_pre_', send: nativeCall })

const message = (operation: Operation, fields?: object) => ({
  type: 3 as const,
  doSomeType: DoSomeType[operation],
  ...fields,
})

/**
 * There is no `maxTime`, so the promise stays pending if the app doesn't answer.
 */
export const getStorage = (key: string): Promise<unknown> =>
  execOp(message('STORAGE', { int_value: 2, data: { key }, callBack: true }))

export interface Request {
  method: string
  url: string
  params: object
  data: object
}

/**
 * Resolves to null if the app hasn't answered within 15 seconds, so callers must expect null as
 * well as a response.
 */
export function qzFetch({ method, url, params, data }: Request, traceId: string): Promise<unknown> {
  const header = { 'Content-Type': 'application/json', 'X-Tracerid': traceId }
  const sent = { method, url, parameter: params, body: data, header }
  return execOp(message('QZ_FETCH', { data: sent, callBack: true, maxTime: 15000 }))
}

/** Makes the app replace this page by its own error page. */
export function openPage(): void {
  execOp(message('HIDE_GIF'))
  execOp(message('OPEN_ERROR_PAGE'))
}
