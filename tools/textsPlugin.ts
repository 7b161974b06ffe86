import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const locales = fileURLToPath(new URL('../src/locales', import.meta.url))
const lookup = `${locales}/index.ts`

/** Strings that may be a text's key, or its start: 'comment.replys', `detail.unlikereason${n}`. */
const keyLike = /['"`]([a-zA-Z]+)\.([\w/-]*)(['"`]|\$\{)/g

/**
 * Puts the texts that a file names into that file. So a page carries what it shows, in one
 * language, never waits for texts of other pages, and nobody can forget to load a catalogue.
 */
export function textsPlugin(): Plugin {
  return {
    name: 'texts',
    enforce: 'post',
    transform(code, id) {
      if (!/\.(ts|vue)(\?|$)/.test(id) || /\/(node_modules|tools)\/|type=style/.test(id)) return
      if (id.startsWith(lookup)) return
      const cn: Record<string, string> = {}
      const en: Record<string, string> = {}
      for (const [, module, start, end] of code.matchAll(keyLike)) {
        const files = [`${locales}/cn/${module}.json`, `${locales}/en/${module}.json`]
        if (!existsSync(files[0])) continue
        for (const file of files) this.addWatchFile(file)
        const [chinese, english] = files.map((file) => JSON.parse(readFileSync(file, 'utf8')))
        const whole = start in chinese && end !== '${'
        for (const key of Object.keys(chinese)) {
          if (whole ? key !== start : !key.startsWith(start)) continue
          cn[`${module}.${key}`] = chinese[key]
          en[`${module}.${key}`] = english[key]
        }
      }
      if (!Object.keys(cn).length) return
      // On the first line, before all code: line numbers stay, and texts are there from the start.
      const added =
        `import { addTexts as $addTexts } from ${JSON.stringify(lookup)};` +
        `$addTexts(__PACKAGE__ === 'qelvorPeople' ? ${JSON.stringify(en)} : ${JSON.stringify(cn)});`
      return { code: added + code, map: null }
    },
  }
}
