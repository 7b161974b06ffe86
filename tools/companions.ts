import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, type Rolldown } from 'vite'
import { engines } from './engines'

const root = fileURLToPath(new URL('..', import.meta.url))

/** What the host's own apps open or put into pages. Each file needs no other one. */
export const companionFiles = [
  'safebrowser/browser.js',
  'tq_config/tq_edm_file_preview.html',
  'tq_config/tq_edm.properties',
  'doc/image.html',
  'doc/loading.html',
]

async function script(entry: string): Promise<string> {
  const result = await build({
    root,
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: {
      write: false,
      target: engines,
      lib: { entry: join(root, entry), formats: ['iife'], name: 'companion' },
    },
  })
  const [{ output }] = result as Rolldown.RolldownOutput[]
  // A page in another encoding would spoil any other letters.
  const code = output[0].code.replace(
    /[^\0-\x7f]/g,
    (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )
  return code.trim()
}

/** Apps open the pages from a phone's files too, where a page can't load modules: it brings its own. */
export async function companionFile(name: string): Promise<string> {
  if (name.endsWith('.js')) return script(name.replace(/js$/, 'ts'))
  const source = readFileSync(join(root, name), 'utf8')
  const [tag, entry] = /<script src="(.+\.ts)"><\/script>/.exec(source) ?? []
  if (!tag) return source
  const code = await script(join(dirname(name), entry))
  return source.replace(tag, () => `<script>${code.replace(/<\/script/g, '<\\/script')}</script>`)
}

export async function buildCompanions(out: string): Promise<void> {
  const write = async (name: string) => {
    const content = await companionFile(name)
    mkdirSync(join(out, dirname(name)), { recursive: true })
    writeFileSync(join(out, name), content)
  }
  await Promise.all(companionFiles.map(write))
}
