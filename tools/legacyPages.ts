import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { inlineScript } from './entryPages'

const folder = fileURLToPath(new URL('../src/legacy', import.meta.url))

export const legacyPackages = ['detail', 'index', 'space'] as const
export type LegacyPackage = (typeof legacyPackages)[number]

export const legacyScript = (): Promise<string> =>
  inlineScript(join(folder, 'entry/index.ts'), 'qzLegacyEntry', true)

export const legacyEntryFile = (name: string): string =>
  join(folder, 'packages', name, 'index.html')

export const legacyProgram = (name: string): string => join(folder, 'packages', `${name}.ts`)

/**
 * The pages recognise their main script by the prefix "qz-": if it fails to load, they make the app
 * show its error page.
 */
export const localFiles = { script: 'local/qz-program.js', style: 'local/program.css' }

export const legacyPage = (main: string): string =>
  readFileSync(join(folder, 'entry/page.html'), 'utf8').replace('%main%', main)

/**
 * Adds the entry script to `index.html` or `indexbak.html`. Outside the community's app,
 * `index.html` redirects to the newer page, `new.html`. `indexbak.html` always shows the older one.
 */
export function withLegacyScript(html: string, script: string, name: string, file: string): string {
  const options = JSON.stringify({
    redirects: file !== 'indexbak.html',
    preFetches: name !== 'index',
  })
  const call = `<script>${script}\nqzLegacyEntry.init(${options})</script>`
  return html.replace('<!--entry-->', () => call)
}

const programTags =
  /\s*<(?:script type="module"|link rel="(?:modulepreload|stylesheet)")[^>]*>(?:<\/script>)?/g

/** Makes pages opened from the phone's files load a classic script: modules don't work there. */
function withProgramChoice(html: string): string {
  const web =
    html
      .match(programTags)
      ?.join('')
      .replace(/\s*\n\s*/g, '') ?? ''
  const local = `<link rel="stylesheet" href="./${localFiles.style}"><script defer src="./${localFiles.script}"></script>`
  const [ofWeb, ofPhone] = [web, local].map((tags) =>
    JSON.stringify(tags).replace(/<\/script/g, '<\\/script'),
  )
  const choice = `<script>document.write(qzLegacyEntry.isLocalPage() ? ${ofPhone} : ${ofWeb})</script>`
  return html.replace(programTags, '').replace('</head>', () => `  ${choice}\n  </head>`)
}

export function legacyPages(name: LegacyPackage, script: string): Plugin {
  const id = legacyEntryFile(name)
  const main = `/@legacy/${name}`
  return {
    name: 'legacy-pages',
    enforce: 'pre',
    resolveId: (asked) => {
      if (asked === id) return id
      return asked === main ? legacyProgram(name) : null
    },
    load: (asked) => (asked === id ? legacyPage(main) : null),
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        const page = bundle['index.html']
        if (page?.type !== 'asset') return
        const html = withProgramChoice(String(page.source))
        page.source = withLegacyScript(html, script, name, 'index.html')
        if (name === 'detail') return
        const fileName = 'indexbak.html'
        const source = withLegacyScript(html, script, name, fileName)
        this.emitFile({ type: 'asset', fileName, source })
      },
    },
  }
}
