/*
 * Chooses the page's language and remembers it. Importing this module already applies the starting
 * language, so modules that read texts while they load must be imported after it.
 */
import { getQueryText, getRoutePath } from '../core/page/url'
import { type LocaleCode, setLocale } from '../locales'

const KEY = 'qz-lang'

export function chooseLanguage(language: LocaleCode): void {
  // Links to the gift form contain the language of the invitation. It applies to this page only.
  if (getRoutePath() === '/h5/newyearblessingform') {
    setLocale(getQueryText('lang') === 'en' ? 'en' : 'cn')
    return
  }
  // Applied before storing, so a failing storage costs only the memory of the choice.
  setLocale(language)
  try {
    window.localStorage.setItem(KEY, language)
  } catch (error) {
    console.error(error)
  }
}

export function startingLanguage(): LocaleCode {
  const speaksChinese = ['zh', 'zh-CN', 'zh-TW'].includes(navigator.language)
  let stored: string | null = null
  try {
    stored = window.localStorage.getItem(KEY)
  } catch (error) {
    console.error(error)
  }
  // The phone's language counts only if nothing is stored.
  const language = stored || (speaksChinese ? 'cn' : 'en')
  return language === 'en' ? 'en' : 'cn'
}

chooseLanguage(startingLanguage())
