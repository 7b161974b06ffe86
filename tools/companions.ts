import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, type Rolldown } from 'vite'
import { engines } from './engines'

const root = fileURLToPath(new URL('..', import.meta.url))

/**
 * Files for apps on the phone: pages that they open, a script that a browser app adds to web pages,
 * and settings. An app may contain a copy of only one file, so each must work without the others.
 */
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
  // ASCII only, because pages with another encoding would garble other characters.
  const code = output[0].code.replace(
    /[^\0-\x7f]/g,
    (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )
  return code.trim()
}

/**
 * Builds a file and returns its content. Pages contain their scripts, because pages that are opened
 * from the phone's files can't load modules.
 */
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
