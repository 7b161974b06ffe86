/**
 * Every text of the pages, by key: `$t('comment.replys', [3])` in templates, `text('comment.replys', [3])`
 * in scripts. A list of values fills `{0}`, a record `{level}`. There is nothing else to import: the
 * build (`tools/textsPlugin.ts`) gives each file the texts whose keys stand in it, in the package's
 * language. So write keys out; `detail.unlikereason${n}` works too, a computed module name does not.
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

const texts: Record<string, string> = {}

/** Called by the code that the build adds. */
export function addTexts(more: Record<string, string>): void {
  Object.assign(texts, more)
}

export function text(key: TextKey, values: TextValues = []): string {
  const places = values as Record<string, string | number | undefined>
  return (texts[key] ?? key).replace(/\{(\w+)\}/g, (_, place) => String(places[place] ?? ''))
}

export const locale = readonly(ref<LocaleCode>(__PACKAGE__ === 'qelvorPeople' ? 'en' : 'cn'))
export const isEnglish = computed(() => locale.value !== 'cn')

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
