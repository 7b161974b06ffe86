/*
 * Builds a small web app for trying out the companion pages in a browser. Files from
 * `companionFiles` are served by name, with the simulated native functions added to HTML pages.
 * Two sandbox pages and their scripts, bundled on request, have routes under
 * `/sandbox/companions/`.
 */
import { resolve } from 'node:path'
import { Hono } from 'hono'
import { companionFile, companionFiles } from '../../tools/companions'
import { bundleScript } from '../hosts/bundle'
import article from './page/article.html?raw'
import browser from './page/browser.html?raw'

const scripts: Record<string, string> = {
  'browser.js': 'sandbox/companions/page/browser.ts',
  'native.js': 'sandbox/companions/page/native.ts',
  'preview.js': 'sandbox/companions/page/preview.ts',
}

const script = { 'Content-Type': 'text/javascript; charset=utf-8', 'Cache-Control': 'no-cache' }

/** Serves pages that phone apps open, with scripts that simulate the functions of these apps. */
export function createCompanions(): Hono {
  const app = new Hono()
  for (const name of companionFiles) {
    app.get(`/${name}`, async (context) => {
      const content = await companionFile(name)
      if (name.endsWith('.js')) return context.body(content, 200, script)
      if (!name.endsWith('.html')) return context.text(content)
      const native = '<script src="/sandbox/companions/native.js"></script>'
      // `$&` repeats the matched `<head>`, so the simulation lands right behind it and runs before
      // the page's own scripts.
      return context.html(content.replace('<head>', `$&${native}`))
    })
  }
  app.get('/sandbox/companions/browser', (context) => context.html(browser))
  app.get('/sandbox/companions/article', (context) => context.html(article))
  // Must come after the two routes above, or it would answer them with "not found".
  app.get('/sandbox/companions/:file', async (context) => {
    const entry = scripts[context.req.param('file')]
    if (!entry) return context.notFound()
    return context.body(await bundleScript(resolve(entry)), 200, script)
  })
  return app
}
