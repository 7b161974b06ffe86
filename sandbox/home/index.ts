/*
 * Serves the sandbox's start page, the simulated desktop site under `/next/` and the scripts of
 * both. The two HTML pages are completed by replacing placeholder comments: styles go into both,
 * sample data only into the start page. That data is collected once when `createHome` runs, while
 * scripts are bundled on each request.
 */
import { resolve } from 'node:path'
import { Hono } from 'hono'
import { bundleScript } from '../hosts/bundle'
import { samplePosts, sampleUsers } from '../services/samples'
import { sampleIds } from './ids'
import style from './page/home.css?raw'
import html from './page/home.html?raw'
import { placeGroups } from './places'
import pcStyle from './site/site.css?raw'
import pcHtml from './site/site.html?raw'

const samples = { posts: samplePosts, users: sampleUsers, ids: sampleIds, groups: placeGroups }

const scripts: Record<string, string> = {
  'home.js': 'sandbox/home/page/main.ts',
  'site.js': 'sandbox/home/site/main.ts',
}

/**
 * The replacement is a function because in a plain string, sequences such as `$&` in the CSS would
 * be treated as patterns.
 */
const withStyle = (page: string, css: string) =>
  page.replace('<!--style-->', () => `<style>${css}</style>`)

export function createHome(): Hono {
  const app = new Hono()
  // Escaping "<" keeps a `</script>` inside a sample from ending the script element early.
  // JavaScript reads the escape as the same character.
  const data = JSON.stringify(samples).replace(/</g, '\\u003c')
  const script = `<script>window.sandboxSamples = ${data}</script>`
  const home = withStyle(html, style).replace('<!--samples-->', () => script)
  app.get('/', (context) => context.html(home))
  app.get('/favicon.ico', (context) => context.body(null, 204))
  app.get('/next/*', (context) => context.html(withStyle(pcHtml, pcStyle)))
  app.get('/next', (context) => context.redirect('/next/index/#/hot'))
  app.get('/sandbox/home/:file', async (context) => {
    const entry = scripts[context.req.param('file')]
    if (!entry) return context.notFound()
    // With `no-cache` the browser must check with the server before it reuses a script, so an edit
    // shows up after a reload.
    const type = { 'Content-Type': 'text/javascript; charset=utf-8', 'Cache-Control': 'no-cache' }
    return context.body(await bundleScript(resolve(entry)), 200, type)
  })
  return app
}
