/*
 * Turns method calls of the page into messages for the host app. Each method picks an operation
 * and its fields, `message` builds the common form, and `callAppBridge` passes it to the
 * transport; `openPage` alone goes to the transport directly. Methods built on `request` also ask
 * the app for an answer, those on `send` do not set that flag. The object holds no state, so the
 * methods can be called in any order.
 */
import { createCaller } from './caller'
import { DoSomeType, type Operation } from './operations'
import { sendAppMessage } from './transport'

type Fields = Record<string, unknown>

export const callAppBridge = createCaller({
  prefix: 'qzJsCallApp_callBack_',
  send: sendAppMessage,
})

/**
 * `fields` is spread last, so a field named `type` or `doSomeType` would replace the one set here.
 * Payloads therefore go into `data`, where their own `type` does no harm.
 */
const message = (operation: Operation, fields: Fields = {}) => ({
  type: 3 as const,
  doSomeType: DoSomeType[operation],
  ...fields,
})

const send = (operation: Operation, fields?: Fields) => callAppBridge(message(operation, fields))
/**
 * `callBack` comes after the fields, so a caller cannot switch it off.
 */
const request = (operation: Operation, fields?: Fields) =>
  send(operation, { ...fields, callBack: true })

/**
 * Default fields for the audio messages, so that the app gets all of them even if the caller names
 * few. `playing: 0` holds unless the caller overrides it.
 */
const noSound = { tid: '', title: '', url: '', voiceUrl: '', playing: 0 }
const noop = () => {}

export interface FetchOptions {
  method: string
  url: string
  params?: object
  data?: unknown
  /** A header `timeout`, in milliseconds, replaces `maxTime`. */
  header?: Fields
  maxTime?: number
}

export const appBridge = {
  openWebview: (url: string, isPcRouter = true, templateType: unknown = '') =>
    send('OPEN_WEBVIEW', { url, isPcRouter, templateType, callback: true }),
  share: (data: object) => send('SHARE', { data }),
  // `void` drops the result: callers of such methods get undefined and cannot wait for the app.
  hideAppNav: (securityZone = false) => void send('APP_NAV', { boole_value: false, securityZone }),
  showAppNav: (bar: Fields = {}) =>
    void send('APP_NAV', {
      boole_value: true,
      hiddenRight: true,
      leftIcon: '>',
      title: '',
      center: false,
      ...bar,
    }),
  closeWebview: (count = 1) => send('CLOSE_WEBVIEW', { int_value: count }),
  login: () => void send('LOGIN'),
  downloadFile: (data: object) => request('DOWNLOAD_FILE', { data }),
  // The app gets a number for either kind of flag: true becomes 1, and the text '0' becomes 0.
  noCopy: (flag: unknown) =>
    send('NO_COPY', {
      boole_value: typeof flag === 'boolean' ? Number(flag) : Number.parseInt(String(flag), 10),
    }),
  setFontSize: (level: number) => request('SET_FONT_SIZE', { int_value: level }),
  refreshCookie: () => request('REFRESH_COOKIE'),
  sendMessages: (data: object = {}) => request('SEND_MESSAGES', { data }),
  openSearch: () => void send('OPEN_SEARCH'),
  previewImage: (data: object) => void send('PREVIEW_IMAGE', { data }),
  playMusic: (data: object) => request('PLAY_MUSIC', { data }),
  // Only the value true selects the floor reply. A floor number such as 3 still opens the ordinary
  // one.
  openReply: (data: object, floor?: unknown) =>
    request(floor === true ? 'OPEN_FLOOR_REPLY' : 'OPEN_REPLY', { data }),
  openFloorReply: (data: object) => request('OPEN_FLOOR_REPLY', { data }),
  browseHistory: (data: object) => void send('BROWSE_HISTORY', { data }),
  setKeyBoard: (flag = false) => void send('SET_KEYBOARD', { boole_value: flag }),
  // All storage methods share one operation, and `int_value` selects the action: 1 writes, 2
  // reads, 3 removes one key, 4 clears everything. An empty key passed to `removeStorage` counts
  // as none, so it clears everything too.
  setStorage: ({ key, data }: { key: string; data: unknown }) =>
    request('STORAGE', { int_value: 1, data: { key, value: data } }),
  getStorage: (key: string, maxTime?: number) =>
    request('STORAGE', { int_value: 2, data: { key }, maxTime }),
  /** Without a key, the app clears its whole storage. */
  removeStorage: (key?: string) =>
    request('STORAGE', key ? { int_value: 3, data: { key } } : { int_value: 4 }),
  /** Hides the app's loading animation. */
  hideGIF: () => send('HIDE_GIF'),
  fobiddenSwiper: (value: 0 | 1) => send('FORBID_SWIPER', { int_value: value }),
  appNetWorkStatus: () => request('NETWORK_STATUS'),
  enterFullScreen: () => request('FULL_SCREEN', { int_value: 1 }),
  exitFullScreen: () => request('FULL_SCREEN', { int_value: 0 }),
  openAudio: (data: object = {}) => send('OPEN_AUDIO', { data: { ...noSound, ...data } }),
  saveError: {
    // Only `error` reaches the app. The other methods do nothing, but callers can use them without
    // a check.
    error: (data: unknown = {}) => void send('SAVE_ERROR', { data }),
    info: noop,
    setFilterMsg: noop,
    addFilterMsg: noop,
  },
  videoQZ: (data: object) => send('VIDEO_QZ', { data }),
  // A header `timeout` of '15000' gives a `maxTime` of 15000. If it is missing, 0 or not a number,
  // the `||` falls back to `maxTime`, by default 150000. The header is still passed on unchanged.
  qzFetch({ method, url, params, data, header = {}, maxTime = 150000 }: FetchOptions) {
    return request('QZ_FETCH', {
      data: { method, url, parameter: params, body: data, header },
      maxTime: Number(header.timeout) || maxTime,
    })
  },
  closeReply: (data: object) => send('CLOSE_REPLY', { data }),
  setNavigationBarColor: (data: object = {}) =>
    send('NAV_BAR_COLOR', { data: { bg: '', ...data } }),
  getAppInfo: () => request('GET_APP_INFO'),
  // Bypasses `callAppBridge`, so the caller gets whatever `sendAppMessage` returns.
  openPage: (data: { page: string; params: object }) =>
    sendAppMessage(message('OPEN_PAGE', { data, sync: true })),
  openLocalFile: (data: object) => request('OPEN_LOCAL_FILE', { data }),
  selectImage: (data: object = {}) =>
    request('SELECT_IMAGE', {
      data: { serverUrl: '', cropping: true, multiple: false, maxSize: 1, ...data },
    }),
  // The caller's data comes last and wins: `{ type: 'pause' }` keeps the empty texts and `playing:
  // 0`, while a start command sets its own.
  playMusicOrAudio: (data: object = {}) =>
    send('PLAY_MUSIC_OR_AUDIO', { data: { type: '', ...noSound, ...data } }),
  toast: ({
    message,
    time = 1500,
    delay = 0,
  }: {
    message: string
    time?: number
    delay?: number
  }) => request('TOAST', { data: { message, time, delay } }),
  vibration: ({ time = 200 }: { time?: number } = {}) => send('VIBRATION', { data: { time } }),
  updatePreloadDetail: (data: object = {}) => send('UPDATE_PRELOAD_DETAIL', { data }),
  notifyAppResult: (data: object = {}) => send('NOTIFY_APP_RESULT', { data }),
  openErrorPage: () => send('OPEN_ERROR_PAGE'),
  openSecurityZone: (data: object) => send('OPEN_SECURITY_ZONE', { data }),
}
