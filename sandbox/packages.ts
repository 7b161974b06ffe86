import { existsSync, readFileSync, statSync } from 'node:fs'
import { extname, join, normalize } from 'node:path'
import { brotliCompressSync } from 'node:zlib'
import { Hono } from 'hono'
import { withHost } from './hosts'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
}

/** The English origin has a program of its own behind the same address. */
export const packageAt = (host: string, name: string): string =>
  name === 'index' && host.includes('-en-') ? 'qelvorPeople' : name

const packed = new Map<string, Buffer<ArrayBuffer>>()

/** What has the same key is the same, and packed once, not for every page. */
function pack(key: string, read: () => string | Buffer): Buffer<ArrayBuffer> {
  const known = packed.get(key) ?? brotliCompressSync(read())
  packed.set(key, known)
  return known
}

/** Serves built packages under /h5/ as a web server would. */
export function servePackages(folder: string): Hono {
  const app = new Hono()
  app.get('/h5/:package/:file{.*}', (c) => {
    const { package: name, file } = c.req.param()
    const root = join(folder, packageAt(c.req.header('host') ?? '', name))
    const ownPage = existsSync(join(root, 'index.html')) ? 'index.html' : 'new.html'
    const path = join(root, normalize(`/${file || ownPage}`))
    if (!existsSync(path) || !statSync(path).isFile()) return c.notFound()
    const type = types[extname(path)] ?? 'application/octet-stream'
    const page = type.startsWith('text/html') && withHost(readFileSync(path, 'utf8'), c.req.raw)
    const isHashed = /-[\w-]{8}\.\w+$/.test(path)
    const headers = {
      'Content-Type': type,
      'Cache-Control': isHashed ? 'max-age=31536000, immutable' : 'no-cache',
    }
    // Other files change under the same path.
    const key = isHashed ? path : page
    const read = () => page || readFileSync(path)
    return key && c.req.header('accept-encoding')?.includes('br')
      ? c.body(pack(key, read), 200, { ...headers, 'Content-Encoding': 'br' })
      : c.body(read(), 200, headers)
  })
  // The analytics service hands out the monitoring kit.
  app.get('/dist/oxm_f.js', (c) =>
    c.body(readFileSync(join(folder, 'zq-jsapi-sdk/oxm_f.js')), 200, {
      'Content-Type': types['.js'],
      'Cache-Control': 'no-cache',
    }),
  )
  return app
}
