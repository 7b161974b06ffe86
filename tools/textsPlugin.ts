import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const locales = fileURLToPath(new URL('../src/locales', import.meta.url))
const lookup = `${locales}/index.ts`
/** What the community app's older pages say in other words. */
const olderTexts = fileURLToPath(new URL('../src/legacy/texts.json', import.meta.url))

const readTexts = (file: string) => JSON.parse(readFileSync(file, 'utf8'))

/** Strings that may be a text's key, or its start: 'comment.replys', `detail.unlikereason${n}`. */
const keyLike = /['"`]([a-zA-Z]+)\.([\w/-]*)(['"`]|\$\{)/g

/**
 * Puts the texts that a file names into that file. So a page carries what it shows, in its own
 * language, never waits for texts of other pages, and nobody can forget to load a catalogue.
 */
export function textsPlugin(): Plugin {
  /** Those pages speak the language of the phone. */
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
      // On the first line, before all code: line numbers stay, and texts are there from the start.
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
