/*
 * Simulates the bridge of the old app, which has a single entry point for all operations.
 * `doSomeOpenInQzApp` gets a JSON text, translates its numeric code into a name and runs the
 * function that `operations` has under this name. The result goes back as JSON to the global
 * function that the message names in `callBack`. The back key is handled here too, because
 * `FORBID_SWIPER` sets the lock that `pressOlderBack` checks.
 */
import { DoSomeType } from '../../../src/legacy/bridge/operations'
import { cropPicture, playFile } from './appBridge'
import { answer } from './calls'
import { hostFetch } from './network'
import { askForReply } from './olderReply'
import { closeThisPage, openOlderPage, openPlaceholder } from './pages'
import { isDark } from './settings'
import { readJson, storage, writeJson } from './storage'
import { showToast, turnPhone } from './surface'

// The payload is different for each operation.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Payload = any

interface Message {
  doSomeType: number
  data?: Payload
  int_value?: number
  url?: string
  callBack?: string
}

/**
 * `int_value` selects the action: 1 writes, 2 reads, 3 removes one key and 4 clears the storage.
 * Reading a key that isn't stored gives null, and the other actions answer true.
 */
function useStorage({ int_value, data }: Message): unknown {
  if (int_value === 1) writeJson(data.key, data.value)
  if (int_value === 3) storage.remove(data.key)
  if (int_value === 4) storage.clear()
  return int_value === 2 ? readJson(data.key, null) : true
}

async function sendRequest({ data }: Message): Promise<unknown> {
  const { method, url, parameter, body, header } = data
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(parameter ?? {})) {
    // Empty parameters are left out, or they would arrive as the words "null" and "undefined". For
    // example, `/list?sort=new` with `{ page: 2, tag: null }` becomes `/list?sort=new&page=2`.
    if (value !== null && value !== undefined) query.set(name, String(value))
  }
  const address = String(query) ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
  // Pages pass files as text. The app sends them as a form, which the services expect.
  if (String(header?.['Content-Type']).startsWith('multipart/')) {
    // The page's own `Content-Type` isn't passed on: the browser has to write this header itself,
    // as it contains the boundary between the form's parts.
    const form = new FormData()
    form.append('file', body)
    return (await fetch(address, { method: 'POST', body: form })).json()
  }
  // `fetch` rejects GET requests that have a body.
  const text = method === 'get' ? undefined : JSON.stringify(body)
  const response = await hostFetch(address, { method, headers: header, body: text })
  return response.data
}

const appInfo = () => ({
  baseUrl: window.location.origin,
  basicMode: readJson('qz_app_common_basicmode_data', false),
  navHeight: 0,
  bottomHeight: 0,
  isAdmin: Number(readJson('qz_app_common_admin_data', false)),
  fontSize: readJson('qz_app_common_fontsize_data', 1),
  currentColorMode: Number(isDark()),
})

let backLocked = false

/** Operations of the app that the sandbox simulates. Calls of all others are only recorded. */
const operations: Partial<Record<keyof typeof DoSomeType, (message: Message) => unknown>> = {
  OPEN_WEBVIEW: ({ url }) => openOlderPage(url ?? ''),
  SHARE: ({ data }) => openPlaceholder('share', data),
  CLOSE_WEBVIEW: closeThisPage,
  LOGIN: () => openPlaceholder('login'),
  SET_FONT_SIZE: ({ int_value }) => writeJson('qz_app_common_fontsize_data', int_value),
  STORAGE: useStorage,
  // Any value other than 1 unlocks the back key again.
  FORBID_SWIPER: ({ int_value }) => {
    backLocked = int_value === 1
  },
  DOWNLOAD_FILE: ({ data, callBack }) => {
    // The callback gets two messages: the returned `loaded` through `reply`, and the `downloadUrl`
    // from this timer.
    setTimeout(
      () => page[callBack ?? '']?.(JSON.stringify({ downloadUrl: `zqfile://${data.name}` })),
      300,
    )
    return { loaded: 1024 }
  },
  SELECT_IMAGE: ({ data }) => cropPicture(data),
  PREVIEW_IMAGE: ({ data }) => openPlaceholder('preview', { ...data, sources: data.images }),
  OPEN_REPLY: ({ data }) => askForReply(data),
  OPEN_FLOOR_REPLY: ({ data }) => askForReply(data),
  OPEN_LOCAL_FILE: ({ data }) => openPlaceholder('document', data),
  PLAY_MUSIC_OR_AUDIO: ({ data }) =>
    data.type === 'detail' ? openPlaceholder('player') : playFile(data.voiceUrl),
  NETWORK_STATUS: () => ({ status: 'wifi' }),
  FULL_SCREEN: ({ int_value }) => turnPhone(int_value === 1),
  QZ_FETCH: sendRequest,
  GET_APP_INFO: appInfo,
  OPEN_PAGE: ({ data }) => openPlaceholder(data.page, data.params),
  TOAST: ({ data }) => showToast(data.message, data.time),
  OPEN_ERROR_PAGE: () => openPlaceholder('error'),
}

type Names = keyof typeof DoSomeType
/**
 * Gives undefined for an unknown code. The call is then still recorded, as `qz:undefined`, but
 * runs nothing.
 */
const nameOf = (code: number) =>
  (Object.keys(DoSomeType) as Names[]).find((name) => DoSomeType[name] === code)

type AnswerFunctions = Record<string, ((text: string) => void) | undefined>
/**
 * Callbacks are global functions of the page, looked up by name only when they are needed. The
 * operations above can use this constant because they run after the module has been evaluated.
 */
const page = window as unknown as AnswerFunctions

function doSomeOpenInQzApp(text: string): void {
  const message = JSON.parse(text) as Message
  const name = nameOf(message.doSomeType)
  const reply = (value: unknown) => {
    // `JSON.stringify` returns undefined, not a text, for operations without a result. The
    // fallback makes sure that the callback still gets a string.
    if (message.callBack) page[message.callBack]?.(JSON.stringify(value) ?? 'undefined')
  }
  // A failed operation answers null, so that the page doesn't wait for its callback forever.
  answer(`qz:${name}`, message, () => name && operations[name]?.(message)).then(reply, () =>
    reply(null),
  )
}

export function installOlderBridge(): void {
  Object.assign(window, { QzJsCallApp: { doSomeOpenInQzApp } })
}

/** The phone's back key. A page that has locked it gets a call instead of being closed. */
export function pressOlderBack(): void {
  // The page decides in `returnHandler` what happens while the key is locked. If it hasn't defined
  // one, the key does nothing.
  if (backLocked) page.returnHandler?.('')
  else closeThisPage()
}
