import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, type Plugin, type Rolldown } from 'vite'
import type { RouteFiles } from '../src/entry/routeFiles'
import { buildSprite, readSymbols, spriteNames } from '../zqs/icons/sprites'
import type { BuiltPackage } from '../zqs/packages'
import { engines } from './engines'

const root = fileURLToPath(new URL('..', import.meta.url))
const template = readFileSync(join(root, 'zqs/entry.html'), 'utf8')

/**
 * Version in the URLs of the icon files. It changes only with the icons, so that browsers keep the
 * files. Only digits: `src/legacy/entry/loadErrors.ts` recognises the URLs of icon files by them.
 */
const iconsHash = (): string => {
  const digest = createHash('sha256').update(spriteNames.map(buildSprite).join('')).digest('hex')
  return String(Number.parseInt(digest.slice(0, 12), 16))
}

export const buildConfig = (versionName: string) => ({
  hasConsole: 'false',
  env: 'prod',
  versionName,
  hash: iconsHash(),
})
export type BuildConfig = ReturnType<typeof buildConfig>

export const entryFile = (name: BuiltPackage): string => join(root, 'zqs', name, 'new.html')

export const withHostScript = (html: string): string =>
  html.replace('<!--host-->', '<script src="/zq_common_js/zq.js"></script>')

/** The page itself contains this icon: others load later, but users need the back button early. */
const [backIcon] = /<symbol id="common-back".*?<\/symbol>/.exec(readSymbols('common')) ?? ['']

/** A data URL, because a file would load after the page's scripts, when it is no longer needed. */
const loadingPicture = (mode: 'light' | 'dark'): string => {
  const picture = readFileSync(join(root, `src/assets/loading-${mode}.svg`), 'utf8')
  return `data:image/svg+xml,${encodeURIComponent(picture.replace(/\n\s*/g, ''))}`
}

export const entryPage = (name: BuiltPackage, main: string): string =>
  template
    .replace('%lang%', name === 'qelvorPeople' ? 'en' : 'zh-CN')
    .replace('%main%', main)
    .replace('%light%', loadingPicture('light'))
    .replace('%dark%', loadingPicture('dark'))
    .replace('%icons%', backIcon)

export async function inlineScript(entry: string, name: string, minify: boolean): Promise<string> {
  const result = await build({
    root,
    configFile: false,
    logLevel: 'error',
    build: {
      write: false,
      minify,
      target: engines,
      lib: { entry, formats: ['iife'], name },
    },
  })
  const [{ output }] = result as Rolldown.RolldownOutput[]
  return output[0].code.trim().replace(/<\/script/g, '<\\/script')
}

export const entryScript = (minify: boolean): Promise<string> =>
  inlineScript(join(root, 'src/entry/index.ts'), 'qzEntry', minify)

export function withEntryScript(
  html: string,
  script: string,
  name: BuiltPackage,
  config: BuildConfig,
  files: RouteFiles[] = [],
): string {
  const call = [name, config, ...files].map((value) => JSON.stringify(value)).join(', ')
  const [, program] = /<script type="module"[^>]* src="([^"]+)"/.exec(html) ?? []
  const [, style] = /<link rel="stylesheet"[^>]* href="([^"]+)"/.exec(html) ?? []
  // The build adds the tags of the main script and the style sheet below the long inline script.
  // These hints start both downloads earlier: the browser renders nothing before the styles load.
  const hint =
    `<link rel="modulepreload" crossorigin href="${program}">` +
    (style ? `<link rel="preload" as="style" crossorigin href="${style}">` : '')
  return (
    html
      .replace(
        '<!--entry-->',
        () => `${hint}\n<script>${script}\nqzEntry.init(window, ${call})</script>`,
      )
      // Checks whether the main script has started the app. Added last, or the build would move the
      // check into the main script itself.
      .replace('<!--check-->', '<script type="module">window._checkAppMount()</script>')
  )
}

export function readRoutes(table: string): [path: string, page: string][] {
  const routes = [...table.matchAll(/path: '([^']+)'[^{}]*?import\('([^']+)'\)/g)]
  const pages = table.match(/\bimport\(/g) ?? []
  if (routes.length !== pages.length)
    throw new Error(
      `Only ${routes.length} of ${pages.length} routes are written as { path: '…', component: () => import('…') }, the only form that the build can read.`,
    )
  return routes.map(([, path, page]) => [path, page])
}

/**
 * Lists the files that each route needs, so that the entry page can load them early. Those that the
 * entry page loads anyway are left out. The second table lists the files for a post's comments,
 * which are needed a little later.
 */
function filesOfRoutes(bundle: Rolldown.OutputBundle): RouteFiles[] {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const entry = chunks.find((chunk) => chunk.isEntry)!
  const closure = (chunk: Rolldown.OutputChunk, seen = new Set<string>()): Set<string> => {
    if (seen.has(chunk.fileName)) return seen
    seen.add(chunk.fileName)
    for (const style of chunk.viteMetadata?.importedCss ?? []) seen.add(style)
    for (const file of chunk.imports) {
      const imported = bundle[file]
      if (imported?.type === 'chunk') closure(imported, seen)
    }
    return seen
  }
  const entryPageFiles = closure(entry)
  const filesOf = (chunk?: Rolldown.OutputChunk) =>
    chunk ? [...closure(chunk)].filter((file) => !entryPageFiles.has(file)) : []
  const routes: RouteFiles = {}
  for (const table of ['detail', 'index', 'space', 'admin']) {
    const file = join(root, `src/app/routes/${table}Routes.ts`)
    for (const [path, page] of readRoutes(readFileSync(file, 'utf8'))) {
      const id = join(root, 'src/app/routes', page)
      const pageFiles = filesOf(chunks.find((chunk) => chunk.facadeModuleId === id))
      if (pageFiles.length && !path.includes('(')) routes[path.replace('/:type?', '')] = pageFiles
    }
  }
  const hasPost = entry.moduleIds.some((id) => id.includes('/PostPage.vue'))
  const comments = filesOf(chunks.find(({ name }) => name === 'comments'))
  return [routes, hasPost ? { '/index': comments } : {}]
}

/**
 * Creates both entry pages of a package from the same template. `pexa.html` is for apps that run it
 * as a mini-program, and first loads the script with the functions of the app. `new.html` is for
 * browsers and web views.
 */
export function entryPages(name: BuiltPackage, config: BuildConfig, script: string): Plugin {
  const id = entryFile(name)
  return {
    name: 'entry-pages',
    enforce: 'pre',
    resolveId: (asked) => (asked === id ? id : null),
    load: (asked) => (asked === id ? entryPage(name, './main.ts') : null),
    transformIndexHtml: {
      order: 'post',
      handler: (html, { bundle }) =>
        withEntryScript(html, script, name, config, bundle && filesOfRoutes(bundle)),
    },
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        const page = bundle['new.html']
        if (page?.type !== 'asset') return
        const html = String(page.source)
        page.source = html.replace('<!--host-->', '')
        this.emitFile({ type: 'asset', fileName: 'pexa.html', source: withHostScript(html) })
      },
    },
  }
}
