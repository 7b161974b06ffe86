/**
 * `$t('comment.replys', [3])` in templates and `text('comment.replys', [3])` in scripts return a
 * text. Values in a list replace `{0}`, those in an object `{level}`. The build
 * (`tools/textsPlugin.ts`) finds the keys in each file and adds their texts, so write keys out.
 * Only their end may be variable: `detail.unlikereason${n}`. `$t` needs `app.use(i18n)`.
 */
import { type App, computed, readonly, ref } from 'vue'
import type * as cn from './cn'
import type * as en from './en'

export type LocaleCode = 'cn' | 'en'

type Chinese = typeof cn
type English = typeof en

/** Only keys that exist in both languages, so that no page shows a key instead of its text. */
export type TextKey = {
  [M in keyof Chinese & keyof English]: `${M}.${keyof Chinese[M] & keyof English[M] & string}`
}[keyof Chinese & keyof English]

type TextValues = readonly (string | number)[] | Readonly<Record<string, string | number>>

const texts: Record<LocaleCode, Record<string, string>> = { cn: {}, en: {} }

/** Called by the code that the build adds to each file. */
export function addTexts(language: LocaleCode, more: Record<string, string>): void {
  Object.assign(texts[language], more)
}

const language = ref<LocaleCode>(__PACKAGE__ === 'qelvorPeople' ? 'en' : 'cn')
export const locale = readonly(language)
export const isEnglish = computed(() => locale.value !== 'cn')

/** Only for the pages of older app versions: all others contain the texts of one language. */
export function setLocale(chosen: LocaleCode): void {
  language.value = chosen
}

export function text(key: TextKey, values: TextValues = []): string {
  const places = values as Record<string, string | number | undefined>
  return (texts[language.value][key] ?? key).replace(/\{(\w+)\}/g, (_, place) =>
    String(places[place] ?? ''),
  )
}

export const i18n = {
  install(app: App): void {
    app.config.globalProperties.$t = text
  },
}

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: typeof text
  }
}
