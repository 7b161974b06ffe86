import { getQueryText, getRoutePath } from '../core/page/url'
import { type LocaleCode, setLocale } from '../locales'

/** Shared by all of the app's older pages. */
const KEY = 'qz-lang'

export function chooseLanguage(language: LocaleCode): void {
  // Invitations to the gift form are written in one language, and name it.
  if (getRoutePath() === '/h5/newyearblessingform') {
    setLocale(getQueryText('lang') === 'en' ? 'en' : 'cn')
    return
  }
  setLocale(language)
  try {
    window.localStorage.setItem(KEY, language)
  } catch (error) {
    console.error(error)
  }
}

/** The language that the last page ended up with, or else the phone's. */
export function startingLanguage(): LocaleCode {
  const speaksChinese = ['zh', 'zh-CN', 'zh-TW'].includes(navigator.language)
  let stored: string | null = null
  try {
    stored = window.localStorage.getItem(KEY)
  } catch (error) {
    console.error(error)
  }
  const language = stored || (speaksChinese ? 'cn' : 'en')
  return language === 'en' ? 'en' : 'cn'
}

chooseLanguage(startingLanguage())
