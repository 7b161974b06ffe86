import { computed, reactive, ref } from 'vue'

export interface AppInfo {
  /** Origin of the community's pages and services, without a trailing slash. */
  baseUrl: string
  basicMode: boolean
  isAdmin: boolean | 0
  env: string
  /** Insets of the safe area, in CSS pixels. 0 if the app that shows this page reports none. */
  navHeight: number
  bottomHeight: number
  leftWidth: number
}

export const appInfo = reactive<AppInfo>({
  baseUrl: '',
  basicMode: false,
  isAdmin: 0,
  env: '',
  navHeight: 0,
  bottomHeight: 0,
  leftWidth: 0,
})

/** Also sets the inset on the body, for overlays outside the application's element. */
function inset(side: 'top' | 'bottom', pixels: number): string {
  const value = pixels ? `${pixels}px` : `env(safe-area-inset-${side})`
  document.body?.style.setProperty(`--qz-safe-area-inset-${side}`, value)
  return value
}
export const safeAreaTop = computed(() => inset('top', appInfo.navHeight))
export const safeAreaBottom = computed(() => inset('bottom', appInfo.bottomHeight))

export interface HostWindowInfo {
  safeArea?: { top?: number; bottom?: number; left?: number; right?: number }
  pixelRatio?: number
  statusBarHeight?: number
  windowWidth?: number
  windowHeight?: number
}
export interface HostDeviceInfo {
  deviceModel?: string
  system?: string
  foldStatus?: unknown
  foldDisplayMode?: unknown
}

export const hostAppBaseInfo = ref<Record<string, unknown>>({})
export const hostWindowInfo = ref<HostWindowInfo>({})
export const hostDeviceInfo = ref<HostDeviceInfo>({})

/** Default timeout of a request, in milliseconds. */
export const requestTimeout = ref(15000)
