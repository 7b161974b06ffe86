import { computed, reactive, ref } from 'vue'
import { host, hostManagesPages } from '#host'
import { userApi } from '../api/userApi'
import { isPexa, StatusCode } from '../env'
import { isApp, isAppNotEnglish, isInIframe } from '../page/userAgent'
import { onDocumentRestored } from '../page/visibility'
import type { AppConfig, CurrentMask, Mask, UserInfo } from '../records'
import type { ResponseEnvelope } from '../requests'
import { isUnanswered } from '../requests/confirmChange'
import { dropNulls } from '../requests/dropNulls'
import { dropEarlyResponses } from '../requests/earlyResponse'
import { retryUntilAnswered } from '../retry/retryUntilLoaded'
import { appInfo } from '../state/app'
import { treatAsBackNavigation } from '../state/backNavigation'
import {
  hasLoaded,
  hasSignedIn,
  isGuest,
  isKnownGuest,
  isRefused,
  isUserKnown,
} from '../state/session'
import { setLastUser } from './lastUser'

export { hasLoaded, isGuest, isKnownGuest }

export const userAllInfo = ref<Partial<UserInfo>>({})
const loading = ref(false)
export const showAllContent = ref(true)
const config = ref<Partial<AppConfig>>({})
export const nickNameList = ref<Mask[]>([])

export const adminMode = computed(() => Boolean(appInfo.isAdmin) && isAppNotEnglish())
export const isBasicMode = computed(() => Boolean(appInfo.basicMode))
export const inIframe = isInIframe()
/** True if neither a native app nor the PC site opens and closes the pages. */
export const isStandaloneWeb = !hostManagesPages && !inIframe

export const currentMask = computed<Partial<CurrentMask>>(() => {
  const info = userAllInfo.value
  // The name under which the user writes. Some responses have its fields in the user record itself.
  return info.currentMask ?? (info.maskId ? (info as Partial<CurrentMask>) : {})
})
export const sensorsDistinctId = computed(() => userAllInfo.value.sensorsDistinctId)
export const oxmConfig = computed(() => config.value.oxmConfig)
export const sensorsUrl = computed(() => config.value.commonConfig?.sensorsUrl)

export const permission = computed(() => {
  const { estop, employeeType, isAdmin, isMng, allowGallery } = userAllInfo.value
  return {
    isGuest: isGuest.value,
    estop,
    employeeType,
    isAdmin,
    adminMode: adminMode.value,
    isMng,
    allowGallery,
  }
})

const logo = computed(() => userAllInfo.value.logo)

export const userStore = reactive({
  userAllInfo,
  loading,
  hasLoaded,
  showAllContent,
  nickNameList,
  isGuest,
  currentMask,
  permission,
  sensorsDistinctId,
  sensorsUrl,
  oxmConfig,
  isWorkDay: computed(() => userAllInfo.value.is_work_day),
  community: computed(() => userAllInfo.value.community),
  refreshLoginTime: computed(() => userAllInfo.value.refreshLoginTime),
  logo,
  iconImage: computed(() => logo.value?.iconImageInfo?.url ?? ''),
  webImage: computed(() => logo.value?.webImageInfo?.url ?? ''),
  pubUserMaskList: computed(() => userAllInfo.value.pubUserMaskList ?? []),
  maskList: computed(() => userAllInfo.value.maskList ?? []),
  trueMaskInfo: computed(() => {
    const { trueMaskInfo, maskId, userNumber } = userAllInfo.value
    return trueMaskInfo ?? (maskId ? { truename: userNumber } : undefined)
  }),
  isPub: computed(() => currentMask.value.maskType === 1),
  isTrue: computed(() => currentMask.value.maskType === 2),
  checkSelf: (maskId: string) => nickNameList.value.some((mask) => mask.maskId === maskId),
  getUserInfo,
  getConfig,
})

type Answer<T> = Partial<ResponseEnvelope<T>> | null | undefined

/** In the community app, the app sends these requests and stores the responses for its pages. */
async function fetchOrRead<T>(key: string, request: () => Promise<ResponseEnvelope<T>>) {
  if (!isApp() || !isPexa) return request()
  const read = await host.getAppStorage(key)
  return (read.ok ? read.value : undefined) as Answer<T>
}

export async function getUserInfo(force = false): Promise<Answer<UserInfo>> {
  if (!isGuest.value && !force) return undefined
  loading.value = true
  const answer = await fetchOrRead('qz_app_api_user_info_data', userApi.getUserInfo)
  applyUserInfo(answer)
  return answer
}

/** Retries until the service has identified the user: a failed request does not mean a guest. */
export const identifyUser = (): Promise<void> =>
  retryUntilAnswered(async () => {
    await getUserInfo(true)
    return isUserKnown()
  })

let lastCheck = Number.NEGATIVE_INFINITY

/** A guest may have signed in from another window. A failed request changes nothing. */
export async function checkSignIn(): Promise<void> {
  if (!isKnownGuest.value || performance.now() - lastCheck < 3000) return
  lastCheck = performance.now()
  const answer = await fetchOrRead('qz_app_api_user_info_data', userApi.getUserInfo)
  if (answer?.status !== '0' || !isKnownGuest.value) return
  applyUserInfo(answer)
  if (isGuest.value) return
  dropEarlyResponses()
  startSession()
  treatAsBackNavigation()
  hasSignedIn.value = true
}

// The browser restores the document as its user has left it, but someone else may have signed in
// since. For guests, `checkSignIn` runs.
onDocumentRestored(async () => {
  const { userId } = userAllInfo.value
  if (!userId) return
  await retryUntilAnswered(async () => !isUnanswered({ status: '', ...(await getUserInfo(true)) }))
  if (!isGuest.value && userAllInfo.value.userId !== userId) window.location.reload()
})

export function applyUserInfo(answer: Answer<UserInfo>): void {
  const { status, data } = answer ?? {}
  const wasKnown = isUserKnown()
  // `userApi` removes null values from responses. One that the app has stored may contain them.
  dropNulls(data)
  if (status === '0' && data) userAllInfo.value = { ...data, ...data.userInfo }
  if (status === '55601') showAllContent.value = false
  if (status !== '0') host.logInfo('getUseInfo-error', status)
  isGuest.value = !(currentMask.value.maskId || userAllInfo.value.userId)
  isKnownGuest.value = isGuest.value && (status === '0' || status === StatusCode.NO_LOGIN)
  // With these codes the service refuses this user. All other failures can be temporary.
  isRefused.value = /^(47000|47001|55601|55999)$/.test(String(status))
  loading.value = false
  hasLoaded.value = true
  setLastUser(String(userAllInfo.value.userId ?? ''))
  if (!wasKnown && isUserKnown()) startSession()
}

/** Milliseconds. Browsers run timers with a longer delay at once. */
const MAX_DELAY = 2 ** 31 - 1

let refreshTimer = 0
function startSession(): void {
  window.clearInterval(refreshTimer)
  const { refreshLoginTime, needAlertRegulation } = userAllInfo.value
  if (needAlertRegulation === 1) showAllContent.value = false
  if (Number.isFinite(refreshLoginTime) && refreshLoginTime! > 120) {
    const delay = Math.min(refreshLoginTime! * 1000, MAX_DELAY)
    refreshTimer = window.setInterval(() => getUserInfo(true), delay)
  }
}

export async function getConfig(): Promise<Partial<AppConfig>> {
  applyConfig(await fetchOrRead('qz_app_api_config_data', userApi.getConfig))
  return config.value
}

export function applyConfig(answer: Answer<AppConfig>): void {
  const data = answer?.status === '0' ? answer.data : undefined
  if (!data) host.logInfo('getConfig-error', answer)
  config.value = data ?? {}
}

export async function loadMaskNameList() {
  const answer = await userApi.getMaskNameList()
  if (answer.status === '0' && answer.data) nickNameList.value = sortMaskList(answer.data)
  return answer
}

/** Sorts the names under which the user can write. Other types can't be chosen and are removed. */
export const sortMaskList = (masks: Mask[] = []): Mask[] =>
  ['REALNAME', 'ORGANIZATION', 'NICKNAME'].flatMap((kind) =>
    masks.filter((mask) => mask.type === kind || mask.maskType === kind),
  )
