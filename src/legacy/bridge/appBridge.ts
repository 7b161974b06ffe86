import { createCaller } from './caller'
import { DoSomeType, type Operation } from './operations'
import { sendAppMessage } from './transport'

type Fields = Record<string, unknown>

export const callAppBridge = createCaller({
  prefix: 'qzJsCallApp_callBack_',
  send: sendAppMessage,
})

const message = (operation: Operation, fields: Fields = {}) => ({
  type: 3 as const,
  doSomeType: DoSomeType[operation],
  ...fields,
})

const tell = (operation: Operation, fields?: Fields) => callAppBridge(message(operation, fields))
const ask = (operation: Operation, fields?: Fields) =>
  tell(operation, { ...fields, callBack: true })

const noSound = { tid: '', title: '', url: '', voiceUrl: '', playing: 0 }
const nothing = () => {}

export interface FetchOptions {
  method: string
  url: string
  params?: object
  data?: unknown
  /** `timeout` among them says how long to wait, in milliseconds. */
  header?: Fields
  maxTime?: number
}

/** Everything that the community app does for its pages, one method each. */
export const appBridge = {
  openWebview: (url: string, isPcRouter = true, templateType: unknown = '') =>
    tell('OPEN_WEBVIEW', { url, isPcRouter, templateType, callback: true }),
  share: (data: object) => tell('SHARE', { data }),
  hideAppNav: (securityZone = false) => void tell('APP_NAV', { boole_value: false, securityZone }),
  showAppNav: (bar: Fields = {}) =>
    void tell('APP_NAV', {
      boole_value: true,
      hiddenRight: true,
      leftIcon: '>',
      title: '',
      center: false,
      ...bar,
    }),
  closeWebview: (count = 1) => tell('CLOSE_WEBVIEW', { int_value: count }),
  login: () => void tell('LOGIN'),
  downloadFile: (data: object) => ask('DOWNLOAD_FILE', { data }),
  noCopy: (flag: unknown) =>
    tell('NO_COPY', {
      boole_value: typeof flag === 'boolean' ? Number(flag) : Number.parseInt(String(flag), 10),
    }),
  setFontSize: (level: number) => ask('SET_FONT_SIZE', { int_value: level }),
  refreshCookie: () => ask('REFRESH_COOKIE'),
  sendMessages: (data: object = {}) => ask('SEND_MESSAGES', { data }),
  openSearch: () => void tell('OPEN_SEARCH'),
  previewImage: (data: object) => void tell('PREVIEW_IMAGE', { data }),
  playMusic: (data: object) => ask('PLAY_MUSIC', { data }),
  openReply: (data: object, floor?: unknown) =>
    ask(floor === true ? 'OPEN_FLOOR_REPLY' : 'OPEN_REPLY', { data }),
  openFloorReply: (data: object) => ask('OPEN_FLOOR_REPLY', { data }),
  browseHistory: (data: object) => void tell('BROWSE_HISTORY', { data }),
  setKeyBoard: (flag = false) => void tell('SET_KEYBOARD', { boole_value: flag }),
  setStorage: ({ key, data }: { key: string; data: unknown }) =>
    ask('STORAGE', { int_value: 1, data: { key, value: data } }),
  getStorage: (key: string, maxTime?: number) =>
    ask('STORAGE', { int_value: 2, data: { key }, maxTime }),
  /** Without a key the app clears all that it stores. */
  removeStorage: (key?: string) =>
    ask('STORAGE', key ? { int_value: 3, data: { key } } : { int_value: 4 }),
  /** Ends the app's own loading animation. */
  hideGIF: () => tell('HIDE_GIF'),
  fobiddenSwiper: (value: 0 | 1) => tell('FORBID_SWIPER', { int_value: value }),
  appNetWorkStatus: () => ask('NETWORK_STATUS'),
  enterFullScreen: () => ask('FULL_SCREEN', { int_value: 1 }),
  exitFullScreen: () => ask('FULL_SCREEN', { int_value: 0 }),
  openAudio: (data: object = {}) => tell('OPEN_AUDIO', { data: { ...noSound, ...data } }),
  saveError: {
    error: (data: unknown = {}) => void tell('SAVE_ERROR', { data }),
    info: nothing,
    setFilterMsg: nothing,
    addFilterMsg: nothing,
  },
  videoQZ: (data: object) => tell('VIDEO_QZ', { data }),
  qzFetch({ method, url, params, data, header = {}, maxTime = 150000 }: FetchOptions) {
    return ask('QZ_FETCH', {
      data: { method, url, parameter: params, body: data, header },
      maxTime: Number(header.timeout) || maxTime,
    })
  },
  closeReply: (data: object) => tell('CLOSE_REPLY', { data }),
  setNavigationBarColor: (data: object = {}) =>
    tell('NAV_BAR_COLOR', { data: { bg: '', ...data } }),
  getAppInfo: () => ask('GET_APP_INFO'),
  /** One of the app's own pages. */
  openPage: (data: { page: string; params: object }) =>
    sendAppMessage(message('OPEN_PAGE', { data, sync: true })),
  openLocalFile: (data: object) => ask('OPEN_LOCAL_FILE', { data }),
  selectImage: (data: object = {}) =>
    ask('SELECT_IMAGE', {
      data: { serverUrl: '', cropping: true, multiple: false, maxSize: 1, ...data },
    }),
  playMusicOrAudio: (data: object = {}) =>
    tell('PLAY_MUSIC_OR_AUDIO', { data: { type: '', ...noSound, ...data } }),
  toast: ({
    message,
    time = 1500,
    delay = 0,
  }: {
    message: string
    time?: number
    delay?: number
  }) => ask('TOAST', { data: { message, time, delay } }),
  vibration: ({ time = 200 }: { time?: number } = {}) => tell('VIBRATION', { data: { time } }),
  updatePreloadDetail: (data: object = {}) => tell('UPDATE_PRELOAD_DETAIL', { data }),
  notifyAppResult: (data: object = {}) => tell('NOTIFY_APP_RESULT', { data }),
  openErrorPage: () => tell('OPEN_ERROR_PAGE'),
  openSecurityZone: (data: object) => tell('OPEN_SECURITY_ZONE', { data }),
}
