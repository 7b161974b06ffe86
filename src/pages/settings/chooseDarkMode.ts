/*
 * Changes the dark mode setting optimistically: a choice is applied at once, then saved, and
 * undone with a toast if saving fails. The shared ref darkModeSetting holds the present state,
 * which darkModeText also reads, so the text follows both the change and its undoing.
 */
import { host } from '#host'
import { emitBusDarkModeSet } from '../../core/host/appBus'
import { isApp } from '../../core/page/userAgent'
import {
  type DarkModeRecord,
  darkModeSetting,
  loadDarkMode,
  saveDarkMode,
  setDarkMode,
} from '../../core/user/darkMode'
import { text } from '../../locales'

type Choice = Pick<DarkModeRecord, 'darkModeSet' | 'followSys'>

function apply(choice: Choice): void {
  darkModeSetting.value = { ...darkModeSetting.value, ...choice }
  if (choice.darkModeSet !== undefined) setDarkMode(choice.darkModeSet)
}

export async function chooseDarkMode(choice: Choice): Promise<void> {
  // apply replaces the object instead of changing it, so this reference keeps the old values.
  const before = darkModeSetting.value
  apply(choice)
  if (await saveDarkMode(choice)) {
    emitBusDarkModeSet(darkModeSetting.value)
    // The community's app sends the resulting mode to the page. Elsewhere the page determines it.
    if (!isApp()) void loadDarkMode()
    return
  }
  // A failed { followSys: true } puts back the old followSys and leaves the mode itself alone,
  // because apply calls setDarkMode only when darkModeSet is given.
  const { darkModeSet, followSys } = before
  apply(choice.darkModeSet === undefined ? { followSys } : { darkModeSet })
  host.showToastMessage({ message: text('detail.operationFail') })
}

export function darkModeText(): string {
  const { darkModeSet, followSys } = darkModeSetting.value
  if (followSys) return '跟随系统'
  return darkModeSet ? '已开启' : '已关闭'
}
