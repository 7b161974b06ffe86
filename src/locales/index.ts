/**
 * Every text of the pages, by key: `$t('comment.replys', [3])` in templates, `text('comment.replys', [3])`
 * in scripts. A list of values fills `{0}`, a record `{level}`. There is nothing else to import: the
 * build (`tools/textsPlugin.ts`) gives each file the texts whose keys stand in it, in the package's
 * language; the older pages get both languages and choose when they start. So write keys out; `detail.unlikereason${n}` works too, a computed module name does not.
 * Applications of their own need `app.use(i18n)`. `isEnglish` and `locale` tell the language.
 */
import { type App, computed, readonly, ref } from 'vue'
import type * as cn from './cn'
import type * as en from './en'

export type LocaleCode = 'cn' | 'en'

type Chinese = typeof cn
type English = typeof en

/** Only keys that both languages have: no page can show a bare key in one of them. */
export type TextKey = {
  [M in keyof Chinese & keyof English]: `${M}.${keyof Chinese[M] & keyof English[M] & string}`
}[keyof Chinese & keyof English]

type TextValues = readonly (string | number)[] | Readonly<Record<string, string | number>>

const texts: Record<LocaleCode, Record<string, string>> = { cn: {}, en: {} }

/** Called by the code that the build adds. */
export function addTexts(language: LocaleCode, more: Record<string, string>): void {
  Object.assign(texts[language], more)
}

const language = ref<LocaleCode>(__PACKAGE__ === 'qelvorPeople' ? 'en' : 'cn')
export const locale = readonly(language)
export const isEnglish = computed(() => locale.value !== 'cn')

/** Only the older pages carry the texts of both languages. */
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
