import { host } from '#host'
import type { TextKey } from '../../locales'
import { platform } from '../env'
import { emitBusFontSize } from '../host/appBus'
import { getQueryText } from '../page/url'
import { isApp } from '../page/userAgent'
import { appInfo } from '../state/app'
import { pushBackHandler } from '../state/backHandlers'
import { darkModeSetting, fontSizeLevel, fontSizeSheetVisible, isDarkMode } from '../state/display'

export { darkModeSetting, fontSizeLevel, fontSizeSheetVisible, isDarkMode }

const FONT_SIZE_KEY = 'qz_app_common_fontsize_data'
const DARK_MODE_KEY = 'qz_app_common_darkmode_data'
const BASIC_MODE_KEY = 'qz_app_common_basicmode_data'

async function readStored(key: string): Promise<unknown> {
  const read = await host.getAppStorage(key)
  return read.ok ? read.value : undefined
}

// ---- font size

export const fontSizeLevels = [
  { value: 1, name: 'detail.standard', className: 'normal-font-size' },
  { value: 2, name: 'detail.large', className: 'large1-font-size' },
  { value: 3, name: 'detail.generallyLarge', className: 'large2-font-size' },
  { value: 4, name: 'detail.huge', className: 'large3-font-size' },
  { value: 5, name: 'detail.extremelyLarge', className: 'large4-font-size' },
] satisfies { value: number; name: TextKey; className: string }[]

/** The level as a number, since stored ones may be text; false when there is no such level. */
function isValidFontSizeLevel(level: unknown): number | false {
  const known = fontSizeLevels.find(({ value }) => String(value) === String(level))
  return known?.value ?? false
}

export function applyFontSize(level: unknown = 1): void {
  const valid = isValidFontSizeLevel(level) || 1
  // Before the letters change: texts look where their reader is.
  fontSizeLevel.value = valid
  for (const { value, className } of fontSizeLevels) {
    document.body.classList.toggle(className, value === valid)
  }
}

function saveFontSize(level: unknown): void {
  const valid = isValidFontSizeLevel(level)
  if (valid) host.setAppStorage(FONT_SIZE_KEY, valid)
}

/** The reader's own choice. */
export function setFontSizeLevel(level: unknown): void {
  const valid = isValidFontSizeLevel(level)
  if (!valid) return
  applyFontSize(valid)
  saveFontSize(valid)
  emitBusFontSize(valid)
}

export async function loadFontSize(): Promise<number> {
  const read = await host.getAppStorage(FONT_SIZE_KEY)
  host.logInfo('catch_fontSize', read)
  if (read.ok) {
    const stored = read.value as { data?: unknown } | null
    applyCachedFontSize(stored?.data ?? stored)
  }
  return fontSizeLevel.value
}

export function applyCachedFontSize(stored: unknown): void {
  applyFontSize(stored)
  if (!isValidFontSizeLevel(stored)) saveFontSize(1)
}

export function onAppFontSize(level: unknown): void {
  host.logInfo('callback-fontSize', level)
  saveFontSize(level)
  applyFontSize(level)
}

let releaseBackKey = () => {}
export function openFontSizeSheet(): void {
  releaseBackKey()
  releaseBackKey = pushBackHandler(closeFontSizeSheet)
  fontSizeSheetVisible.value = true
}

export function closeFontSizeSheet(): void {
  fontSizeSheetVisible.value = false
  releaseBackKey()
}

// ---- dark mode

export interface DarkModeRecord {
  darkMode?: boolean
  darkModeSet?: boolean
  followSys?: boolean
}

/** The runtime tells its mode in the address; the entry page sets the classes by it. */
const isRuntimeDark = platform === 'pexa' && getQueryText('darkmode') === '1'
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
  applyCachedDarkMode(await readStored(DARK_MODE_KEY))
}

export function applyCachedDarkMode(stored: unknown): void {
  host.logInfo('catch_DarkMode', stored)
  const record = stored && typeof stored === 'object' ? (stored as DarkModeRecord) : undefined
  if (record) applyDarkModeChoice(record)
  if (record && isApp()) setDarkMode(record.darkMode)
  // The messenger knows nothing of the choice, so each of its pages carries it out by itself.
  else if (record && platform === 'pexa') {
    setDarkMode(record.followSys ? isRuntimeDark : record.darkModeSet)
  } else applyDarkModeClass()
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

// ---- basic mode

export function setBasicMode(stored: unknown): void {
  host.logInfo('catch_basicMode', stored)
  appInfo.basicMode = Boolean(stored)
  if (stored !== undefined && stored !== null) host.setAppStorage(BASIC_MODE_KEY, stored)
}

export async function loadBasicMode(): Promise<void> {
  setBasicMode(await readStored(BASIC_MODE_KEY))
}
