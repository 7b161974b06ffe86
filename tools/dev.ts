/*
 * Serves all pages for development from one HTTP server, with Vite as middleware that compiles the
 * sources on request. Each page is put together anew per request: the package's name is inserted,
 * Vite transforms the HTML, and the inline entry script is added last. The request handler goes
 * from special to general: sources of older pages, package pages and their fixed files, the
 * gallery, the monitoring script, other sources under `/h5/`, and finally the sandbox.
 */
import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import {
  createServer as createVite,
  defaultClientConditions,
  type InlineConfig,
  type ViteDevServer,
} from 'vite'
import { withHost } from '../sandbox/hosts'
import { packageAt } from '../sandbox/packages'
import { createSandbox } from '../sandbox/server'
import { serveLiveBullets } from '../sandbox/services/liveBullets'
import { type BuiltPackage, packages } from '../zqs/packages'
import { common, fixedFiles, version } from './build'
import { buildConfig, entryPage, entryScript, withEntryScript, withHostScript } from './entryPages'
import { legacyPackages, legacyPage, legacyScript, withLegacyScript } from './legacyPages'
import { monitoringScript } from './monitoring'

const root = fileURLToPath(new URL('..', import.meta.url))
/**
 * Computed once at the start, so the hash of the icons stays the same until a restart.
 */
const config = buildConfig(version)

/**
 * Sets the package's name as a global variable. Builds insert it into the code as a constant, but
 * this server compiles the code only once for all packages.
 */
const withPackage = (page: string, name: string) =>
  page.replace('<!--entry-->', `<script>__PACKAGE__ = '${name}'</script><!--entry-->`)

/**
 * `withPackage` keeps the marker `<!--entry-->`, which `withEntryScript` then replaces. The global
 * variable is therefore set before the entry script runs.
 */
async function devPage(vite: ViteDevServer, url: string, name: BuiltPackage, file: string) {
  const page = withPackage(entryPage(name, `/zqs/${name}/main.ts`), name)
  const html = await vite.transformIndexHtml(url, page)
  // Builds the entry script for each request, so a change to it shows after a reload.
  const whole = withEntryScript(html, await entryScript(false), name, config)
  return file === 'pexa.html' ? withHostScript(whole) : whole
}

/**
 * Base URL of the scripts for older versions of the app. They use the same source files, but the
 * condition `legacy` changes some imports, so the compiled files need other URLs.
 */
const legacyBase = '/h5/legacy/'

/**
 * Needs the Vite server with `legacyBase`: it puts this base in front of the script's URL, so that
 * the browser's next requests reach the same server.
 */
async function legacyDevPage(vite: ViteDevServer, url: string, name: string, file: string) {
  const page = withPackage(legacyPage(`/src/legacy/packages/${name}.ts`), name)
  const html = await vite.transformIndexHtml(url, page)
  return withLegacyScript(html, await legacyScript(), name, file)
}

/** `npm run dev`: every page with live reload. */
export async function run(): Promise<void> {
  const port = Number(process.env.PORT ?? 4173)
  const sandbox = getRequestListener(createSandbox().fetch)
  const server = createServer()
  serveLiveBullets(server)
  // Both Vite servers share the HTTP server for their live reload connections, but not the cache
  // folder, because the `legacy` condition can change the prepared dependencies. The port in the
  // folder's name separates servers that run side by side.
  const serveSources = (base: string, cache: string, entries: string[], more?: InlineConfig) =>
    createVite({
      ...common(config),
      root,
      configFile: false,
      base,
      appType: 'custom',
      cacheDir: join(root, `.cache/${cache}-${port}`),
      server: { middlewareMode: true, hmr: { server } },
      optimizeDeps: { entries },
      ...more,
    })
  const vite = await serveSources('/h5/', 'vite', ['zqs/*/main.ts', 'sandbox/gallery/main.ts'])
  let legacyVite: Promise<ViteDevServer> | undefined
  /** Starts the server for the older pages only when one is requested: few developers need it. */
  const startLegacy = () => {
    // Stores the promise, not the finished server, so requests that arrive during the start wait
    // for the same one.
    legacyVite ??= serveSources(legacyBase, 'legacy', ['src/legacy/packages/*.ts'], {
      resolve: { conditions: ['legacy', ...defaultClientConditions] },
    })
    return legacyVite
  }

  server.on('request', async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost')
    const host = request.headers.host ?? ''
    const send = (type: string, body: string) =>
      response.writeHead(200, { 'Content-Type': `${type}; charset=utf-8` }).end(body)
    try {
      // Must come before the pattern below, which would take `legacy` for a package's folder.
      if (pathname.startsWith(legacyBase))
        return (await startLegacy()).middlewares(request, response)
      // For example, `/h5/detail/new.html` gives "detail" and "new.html". With `/h5/detail/`,
      // `asked` is empty and the default page is chosen. Without a match both are undefined, and
      // `packageAt` has only the host to go by.
      const [, folder, asked] = /^\/h5\/(\w+)\/(.*)$/.exec(pathname) ?? []
      const name = packageAt(host, folder) as BuiltPackage
      if (name in packages) {
        const isOlder = legacyPackages.some((older) => older === name)
        const file = asked || (isOlder ? 'index.html' : 'new.html')
        const fixed = fixedFiles(name)[file]
        if (fixed) return send('text/javascript', fixed)
        // Other files, such as `main.ts`, fall through to the handlers below.
        if (file.endsWith('.html')) {
          const page =
            isOlder && file.startsWith('index')
              ? await legacyDevPage(await startLegacy(), pathname, name, file)
              : await devPage(vite, pathname, name, file)
          return send(
            'text/html',
            withHost(
              page,
              new Request(`http://${host}${request.url}`, {
                headers: { cookie: request.headers.cookie ?? '' },
              }),
            ),
          )
        }
      }
      if (pathname === '/h5/gallery/index.html') {
        // Sets the package before the page's first script, as there is no build to insert the
        // constant. The script's path is rewritten because `root` is the whole project here, not
        // the gallery's folder.
        const page = readFileSync(join(root, 'sandbox/gallery/index.html'), 'utf8')
          .replace('<script', `<script>__PACKAGE__ = 'detail'</script><script`)
          .replace('/main.ts', '/sandbox/gallery/main.ts')
        return send('text/html', withHost(await vite.transformIndexHtml(pathname, page)))
      }
      if (pathname === '/dist/oxm_f.js')
        return send('text/javascript', await monitoringScript(false))
      if (pathname.startsWith('/h5/')) return vite.middlewares(request, response)
      await sandbox(request, response)
    } catch (error) {
      // Errors end here as a response, because a rejected promise in this listener would otherwise
      // stop the whole server.
      vite.ssrFixStacktrace(error as Error)
      console.error(error)
      response.writeHead(500).end(String(error))
    }
  })
  server.on('error', (error) => {
    // For example, the port is already in use.
    console.error(error.message)
    process.exit(1)
  })
  server.listen(port, () => console.log(`Open http://localhost:${port}/ (reloads by itself).`))
}
