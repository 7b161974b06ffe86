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

/** The runtime tells its mode in the address; the entry page sets the classes by it. */
const isRuntimeDark = isPexa && getQueryText('darkmode') === '1'
isDarkMode.value = isRuntimeDark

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
  // The messenger knows nothing of the choice, so each of its pages carries it out by itself.
  else if (record && isPexa) {
    setDarkMode(record.followSys ? isRuntimeDark : record.darkModeSet)
  } else {
    applyDarkModeClass()
    // Pages in a browser start light, whatever was chosen: so dark can be chosen again.
    if (record) darkModeSetting.value.darkModeSet = isDarkMode.value
  }
}

/**
 * Stores a change of the user and resolves with whether it was stored; the community app lays it
 * over its record by itself.
 */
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
