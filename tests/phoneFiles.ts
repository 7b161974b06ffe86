/*
 * Opens a package as a local file inside a simulated app. The page's call to `doSomeOpenInQzApp`
 * goes through `callApp` to the table of answers in the test process, where requests are forwarded
 * to the test server, and the result returns to the callback that the message names.
 */
import type { Page } from 'playwright-core'
import { inject } from 'vitest'
import type { AppBridgeMessage } from '../src/legacy/bridge/caller'
import { DoSomeType } from '../src/legacy/bridge/operations'
import { newPhone } from './browser'

interface AppRequest {
  method: string
  url: string
  parameter?: Record<string, string>
  body?: object
}

/** Opens a page from local files. Such pages send requests through the app, simulated here. */
export async function openFromFiles(name: string, route: string): Promise<Page> {
  const phone = await newPhone()
  const origin = inject('origin')
  const answers: Partial<Record<number, (data: AppRequest) => unknown>> = {
    [DoSomeType.GET_APP_INFO]: () => ({ baseUrl: origin, fontSize: 1 }),
    [DoSomeType.NETWORK_STATUS]: () => ({ status: 'wifi' }),
    async [DoSomeType.QZ_FETCH]({ method, url, parameter, body }) {
      const data = method === 'get' ? undefined : body
      const response = await phone.request.fetch(origin + url, { method, params: parameter, data })
      return response.json()
    },
  }
  await phone.exposeFunction('callApp', async (text: string) => {
    const { doSomeType, data } = JSON.parse(text) as AppBridgeMessage
    // An operation without an entry gets `null`; `undefined` would not become JSON text.
    return JSON.stringify((await answers[doSomeType]?.(data as AppRequest)) ?? null)
  })
  // Runs before the page's own scripts, so they find the bridge and the app's user agent from the
  // start.
  await phone.addInitScript(() => {
    const page = window as unknown as Record<string, (text: string) => Promise<string>>
    const doSomeOpenInQzApp = async (text: string) => {
      const answer = await page.callApp(text)
      // `callBack` is the name of a function on the window; the answer is dropped if none is
      // there.
      page[JSON.parse(text).callBack]?.(answer)
    }
    const userAgent = `${navigator.userAgent} ZeforaApp Version:9000002`
    Object.defineProperty(navigator, 'userAgent', { value: userAgent })
    Object.assign(window, { QzJsCallApp: { doSomeOpenInQzApp } })
  })
  const page = await phone.newPage()
  await page.goto(`file://${inject('folder')}/${name}/index.html#${route}`)
  return page
}
