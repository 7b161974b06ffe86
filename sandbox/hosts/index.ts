import { resolve } from 'node:path'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bundleScript } from './bundle'
import { placeholderPage } from './sheet'

const scriptAddress = '/sandbox/hosts/host.js'

/** Simulates the phone app around a page. A page may load it twice, from both URLs below. */
const hostScript = async () =>
  `if (!window.__host) {\n${await bundleScript(resolve('sandbox/hosts/page/main.ts'))}\n}`

/** Adds the simulated app as the first script of a page, unless the URL contains `host=none`. */
export function withHost(html: string, request?: Request): string {
  if (request && new URL(request.url).searchParams.get('host') === 'none') return html
  const tag = `<script src="${scriptAddress}"></script>`
  // `npm run dev` adds its base path to this URL, but the sandbox serves the script at the root.
  const page = html.replace('"/h5/zq_common_js/', '"/zq_common_js/')
  return /<head>/i.test(page) ? page.replace(/<head>/i, `$&${tag}`) : tag + page
}

export function createHosts(): Hono {
  const app = new Hono()
  for (const address of [scriptAddress, '/zq_common_js/zq.js']) {
    app.get(address, async (context) =>
      context.body(await hostScript(), 200, {
        'Content-Type': 'text/javascript; charset=utf-8',
        'Cache-Control': 'no-cache',
      }),
    )
  }
  const clip = serveStatic({ path: 'sandbox/media/day.mp4' })
  app.get('/sandbox/hosts/files/clip.mp4', clip)
  const files = serveStatic({
    root: 'sandbox/hosts/files',
    rewriteRequestPath: (path) => path.replace('/sandbox/hosts/files', ''),
  })
  app.get('/sandbox/hosts/files/*', files)
  const sheets = ['/sandbox/hosts/sheet', '/sandbox/hosts/login1', '/m/servlet/show']
  for (const address of sheets) {
    app.get(address, (context) => context.html(withHost(placeholderPage)))
  }
  return app
}
