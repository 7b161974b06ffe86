import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const locales = fileURLToPath(new URL('../src/locales', import.meta.url))
const lookup = `${locales}/index.ts`
/** Texts that have another wording in the pages for older versions of the app. */
const olderTexts = fileURLToPath(new URL('../src/legacy/texts.json', import.meta.url))

const readTexts = (file: string) => JSON.parse(readFileSync(file, 'utf8'))

/** Matches the keys of texts and their beginnings: 'comment.replys', `detail.unlikereason${n}`. */
const keyLike = /['"`]([a-zA-Z]+)\.([\w/-]*)(['"`]|\$\{)/g

/**
 * Adds the texts that a source file uses to the file itself. So a page loads only the texts that it
 * needs, without further requests.
 */
export function textsPlugin(): Plugin {
  /** Pages for older versions of the app contain both languages and choose one when they start. */
  let isBilingual = false
  let otherWords: Record<'cn' | 'en', Record<string, string>> = { cn: {}, en: {} }
  return {
    name: 'texts',
    enforce: 'post',
    configResolved({ resolve }) {
      isBilingual = resolve.conditions.includes('legacy')
      if (isBilingual) otherWords = readTexts(olderTexts)
    },
    transform(code, id) {
      if (!/\.(ts|vue)(\?|$)/.test(id) || /\/(node_modules|tools)\/|type=style/.test(id)) return
      if (id.startsWith(lookup)) return
      const cn: Record<string, string> = {}
      const en: Record<string, string> = {}
      for (const [, module, start, end] of code.matchAll(keyLike)) {
        const files = [`${locales}/cn/${module}.json`, `${locales}/en/${module}.json`]
        if (!existsSync(files[0])) continue
        for (const file of files) this.addWatchFile(file)
        const [chinese, english] = files.map(readTexts)
        const whole = start in chinese && end !== '${'
        for (const key of Object.keys(chinese)) {
          if (whole ? key !== start : !key.startsWith(start)) continue
          const name = `${module}.${key}`
          cn[name] = otherWords.cn[name] ?? chinese[key]
          en[name] = otherWords.en[name] ?? english[key]
        }
      }
      if (!Object.keys(cn).length) return
      // In the first line: texts exist before the file's code runs, and line numbers don't change.
      const [chinese, english] = [
        `$addTexts('cn', ${JSON.stringify(cn)})`,
        `$addTexts('en', ${JSON.stringify(en)})`,
      ]
      const added = isBilingual
        ? `${chinese};${english}`
        : `__PACKAGE__ === 'qelvorPeople' ? ${english} : ${chinese}`
      const lookupImport = `import { addTexts as $addTexts } from ${JSON.stringify(lookup)};`
      return { code: `${lookupImport}${added};${code}`, map: null }
    },
  }
}
