/*
 * Holds the feedback form and sends it. After the form is checked, sending goes through steps that
 * depend on each other: the app uploads the chosen logs and returns their ids, device and app data
 * are gathered, and the request carries both. The first two steps show their own toast on failure
 * and return undefined, which ends the sending and keeps the input.
 */
import { reactive } from 'vue'
import { host } from '#host'
import type { EditorImage } from '../../../content/editor'
import { pageCloser } from '../../../core/navigation'
import { isCorvel, isIOS } from '../../../core/page/userAgent'
import type { Id } from '../../../core/records'
import { toastIfOffline } from '../../../core/requests/failureToasts'
import { hostAppBaseInfo, hostDeviceInfo } from '../../../core/state/app'
import { networkAvailable } from '../../../core/state/network'
import { text } from '../../../locales'
import { feedbackApi } from '../api'

export interface FeedbackLogEntry {
  dayName: string
  checked?: boolean
  /**
   * Further fields are kept because the chosen entries are handed back to the app for the upload.
   */
  [more: string]: unknown
}

const LOG_KEY = 'qz_app_log_file_data'

/**
 * Lives outside any component, so the input outlasts the page that shows it.
 */
export const state = reactive({
  inputMessage: '',
  fileList: [] as EditorImage[],
  isanonymous: false,
  uploadLog: true,
  logList: [] as FeedbackLogEntry[],
  showLoadding: false,
})

export async function getLogList(): Promise<void> {
  const read = await host.getAppStorage(LOG_KEY)
  const days = read.ok && Array.isArray(read.value) ? (read.value as FeedbackLogEntry[]) : []
  if (!days.length) {
    host.logInfo(`useFeedBack:${LOG_KEY}  get error`)
    // With no logs to choose from, leaving this on would make problemOf refuse the form.
    state.uploadLog = false
  }
  // The first day is chosen in advance and the others are not.
  state.logList = days.map((day, index) => ({ ...day, checked: index === 0 }))
}

/**
 * Returns the first problem found, or an empty string if the form can be sent. An uploadState of 0
 * means that a picture is still uploading, and -1 that it failed. Running uploads are reported
 * before failed ones.
 */
function problemOf({ inputMessage, fileList, uploadLog, logList }: typeof state): string {
  if (!inputMessage.trim()) return '内容不能为空'
  if (fileList.some(({ uploadState }) => uploadState === 0)) {
    return '图片未上传完成，请等待或者删除后重新上传'
  }
  const failed = fileList.filter(({ uploadState }) => uploadState === -1).length
  if (failed) return `有${failed}张图片上传失败 ，请点击重试或者删除后重新上传`
  return uploadLog && !logList.some(({ checked }) => checked) ? '请选择要上传的日志' : ''
}

const toast = (message: string) => host.showToastMessage({ message })

/** The community app uploads the logs and returns their ids. Undefined on failure. */
async function uploadLogs(): Promise<Id[] | undefined> {
  // An empty array is truthy, so send goes on without attachments; undefined would stop it.
  if (!state.uploadLog) return []
  // The spread gives the host plain entries instead of the reactive proxies in state.
  const logArr = state.logList.filter(({ checked }) => checked).map((day) => ({ ...day }))
  const read = await host.getAppStorage('qz_app_compressed_logs_data', { logArr, timeout: 0 })
  // Brings the outcomes into two shapes: an array means success, anything else is an error record.
  // A successful read without a value counts as an empty array.
  const response = read.ok ? (read.value ?? []) : { errorCode: 'unanswered' }
  if (Array.isArray(response)) return response
  const { errorMessage } = response as { errorMessage?: string }
  host.logError('log Compressed err=', errorMessage)
  const offline = text('common.networkErrorTip')
  const known = errorMessage === 'Network error' ? offline : errorMessage
  // The app's own message is shown only if there is one and the network is available. 'Network
  // error' is replaced by the translated text in either case.
  toast((networkAvailable.value && known) || offline)
  return undefined
}

async function loadDevice() {
  // Loads only what is missing. The refs are read again below, after both waits, to see what was
  // loaded.
  if (!hostDeviceInfo.value.system) await host.loadDeviceInfo()
  if (!hostAppBaseInfo.value.version) await host.loadAppBaseInfo()
  const { system, deviceModel = '' } = hostDeviceInfo.value
  const { version } = hostAppBaseInfo.value
  if (system && version) {
    return { appVersion: String(version), systemVersion: system, deviceModel }
  }
  host.logError('deviceInfo err=', { device: hostDeviceInfo.value, app: hostAppBaseInfo.value })
  toast('请求异常，请稍后重试')
  return undefined
}

function systemType() {
  if (isCorvel()) return 'CORVEL'
  return isIOS() ? 'IOS' : 'ANDROID'
}

async function send(): Promise<void> {
  const close = pageCloser()
  const attachmentIds = await uploadLogs()
  // Skipped when the logs failed, so that the user gets one toast and not two.
  const device = attachmentIds && (await loadDevice())
  if (!device) return
  const response = await feedbackApi.feedback({
    content: state.inputMessage,
    imageIds: state.fileList.flatMap(({ uploadRes }) => uploadRes?.id ?? []),
    attachmentIds,
    anonymity: state.isanonymous,
    ...device,
    systemType: systemType(),
  })
  // Status '0' without data counts as a failure and keeps the input.
  if (response.status === '0' && response.data) {
    toast('提交成功，感谢您的反馈')
    // Cleared at once, so that the feedback can't be sent again while the page waits to close.
    Object.assign(state, { inputMessage: '', fileList: [], isanonymous: false })
    window.setTimeout(() => void close(), 2000)
  } else if (!toastIfOffline(response)) toast(response.message || '请求异常，请稍后重试')
}

export async function feedback(): Promise<void> {
  const problem = problemOf(state)
  if (problem) {
    toast(problem)
    return
  }
  // Ignores a second tap while the first is being sent. It works because the flag is set before
  // anything is awaited.
  if (state.showLoadding) return
  state.showLoadding = true
  await send()
  state.showLoadding = false
}
