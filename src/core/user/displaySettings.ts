/*
 * Applies the user's font size level to the page, stores it, and tracks the basic mode and the
 * sheet for choosing a size. Levels arrive from the storage, the app or the user as unknown values
 * and are checked against one table. Applying sets the shared level and a class on the body;
 * storing is a separate step, so that a loaded level needn't be written again.
 */
import { host } from '#host'
import type { TextKey } from '../../locales'
import { emitBusFontSize } from '../host/appBus'
import { appInfo } from '../state/app'
import { pushBackHandler } from '../state/backHandlers'
import { fontSizeLevel, fontSizeSheetVisible } from '../state/display'

export { fontSizeLevel, fontSizeSheetVisible }

const FONT_SIZE_KEY = 'qz_app_common_fontsize_data'
const BASIC_MODE_KEY = 'qz_app_common_basicmode_data'

export const fontSizeLevels = [
  { value: 1, name: 'detail.standard', className: 'normal-font-size' },
  { value: 2, name: 'detail.large', className: 'large1-font-size' },
  { value: 3, name: 'detail.generallyLarge', className: 'large2-font-size' },
  { value: 4, name: 'detail.huge', className: 'large3-font-size' },
  { value: 5, name: 'detail.extremelyLarge', className: 'large4-font-size' },
] satisfies { value: number; name: TextKey; className: string }[]

/** Returns the level as a number, since stored ones can be text, or false if it is invalid. */
function toFontSizeLevel(level: unknown): number | false {
  const known = fontSizeLevels.find(({ value }) => String(value) === String(level))
  return known?.value ?? false
}

/**
 * An invalid level, including null, becomes 1, so the page has a valid size in any case.
 */
export function applyFontSize(level: unknown = 1): void {
  const valid = toFontSizeLevel(level) || 1
  // Set this first: posts save the reading position before the size of their text changes.
  fontSizeLevel.value = valid
  // Visits all levels, not just the new one, to remove the class of the previous level.
  for (const { value, className } of fontSizeLevels) {
    document.body.classList.toggle(className, value === valid)
  }
}

function saveFontSize(level: unknown): void {
  const valid = toFontSizeLevel(level)
  if (valid) host.setAppStorage(FONT_SIZE_KEY, valid)
}

/**
 * The level is emitted unchecked, so pass a valid one.
 */
export function saveFontSizeLevel(level: number): void {
  saveFontSize(level)
  emitBusFontSize(level)
}

/**
 * Unlike applyFontSize, this ignores an invalid level: after 4, 'none' leaves 4 in place.
 */
export function setFontSizeLevel(level: unknown): void {
  const valid = toFontSizeLevel(level)
  if (!valid) return
  applyFontSize(valid)
  saveFontSizeLevel(valid)
}

export async function loadFontSize(): Promise<number> {
  const read = await host.getAppStorage(FONT_SIZE_KEY)
  host.logInfo('catch_fontSize', read)
  if (read.ok) {
    // The level may be wrapped: both {"data":5} and 5 give 5. An empty storage gives null, which
    // is then replaced by 1. After a failed read, nothing is applied or written.
    const stored = read.value as { data?: unknown } | null
    applyCachedFontSize(stored?.data ?? stored)
  }
  return fontSizeLevel.value
}

export function applyCachedFontSize(stored: unknown): void {
  applyFontSize(stored)
  if (!toFontSizeLevel(stored)) saveFontSize(1)
}

export function onAppFontSize(level: unknown): void {
  host.logInfo('callback-fontSize', level)
  saveFontSize(level)
  applyFontSize(level)
}

/**
 * Does nothing until the sheet is first opened, so closing it earlier is harmless.
 */
let releaseBackKey = () => {}
export function openFontSizeSheet(): void {
  // Opening the sheet twice would otherwise leave two handlers for one sheet.
  releaseBackKey()
  releaseBackKey = pushBackHandler(closeFontSizeSheet)
  fontSizeSheetVisible.value = true
}

export function closeFontSizeSheet(): void {
  fontSizeSheetVisible.value = false
  releaseBackKey()
}

export function setBasicMode(stored: unknown): void {
  host.logInfo('catch_basicMode', stored)
  appInfo.basicMode = Boolean(stored)
  // A missing value turns the mode off without storing that, so a failed read can't overwrite the
  // stored choice.
  if (stored !== undefined && stored !== null) host.setAppStorage(BASIC_MODE_KEY, stored)
}

export async function loadBasicMode(): Promise<void> {
  const read = await host.getAppStorage(BASIC_MODE_KEY)
  setBasicMode(read.ok ? read.value : undefined)
}
