import { host } from '#host'
import { isPexa } from '../env'
import { getQueryText } from '../page/url'
import { isApp } from '../page/userAgent'
import { darkModeSetting, isDarkMode } from '../state/display'

export { darkModeSetting }

const DARK_MODE_KEY = 'qz_app_common_darkmode_data'

export interface DarkModeRecord {
  darkMode?: boolean
  darkModeSet?: boolean
  followSys?: boolean
}

/** In dark mode, the messenger and the community app add this parameter to the URL of a page. */
const isNativeAppDark = isPexa && getQueryText('darkmode') === '1'
isDarkMode.value = isNativeAppDark

function applyDarkModeClass(): void {
  for (const { classList } of [document.documentElement, document.body]) {
    classList.toggle('dark-mode', isDarkMode.value)
    classList.toggle('light-mode', !isDarkMode.value)
  }
}

export function setDarkMode(on: unknown): void {
  isDarkMode.value = Boolean(on)
  applyDarkModeClass()
}

export function applyDarkModeChoice(choice?: DarkModeRecord | null): void {
  darkModeSetting.value = {
    darkModeSet: Boolean(choice?.darkModeSet),
    followSys: Boolean(choice?.followSys),
  }
}

export async function loadDarkMode(): Promise<void> {
  const read = await host.getAppStorage(DARK_MODE_KEY)
  applyCachedDarkMode(read.ok ? read.value : undefined)
}

export function applyCachedDarkMode(stored: unknown): void {
  host.logInfo('catch_DarkMode', stored)
  const record = stored && typeof stored === 'object' ? (stored as DarkModeRecord) : undefined
  if (record) applyDarkModeChoice(record)
  if (record && isApp()) setDarkMode(record.darkMode)
  // Only the community app keeps `darkMode` up to date. In the messenger, use the user's choice.
  else if (record && isPexa) {
    setDarkMode(record.followSys ? isNativeAppDark : record.darkModeSet)
  } else {
    applyDarkModeClass()
    // Pages in a browser always start in light mode, so show the setting as off, too.
    if (record) darkModeSetting.value.darkModeSet = isDarkMode.value
  }
}

/** The community app merges the change into the stored record itself. */
export async function saveDarkMode(change: DarkModeRecord): Promise<boolean> {
  if (isApp()) return host.setAppStorage(DARK_MODE_KEY, change)
  const read = await host.getAppStorage(DARK_MODE_KEY)
  const stored = read.ok ? (read.value as DarkModeRecord | null) : null
  return host.setAppStorage(DARK_MODE_KEY, {
    darkMode: isDarkMode.value,
    ...darkModeSetting.value,
    ...stored,
    ...change,
  })
}
