/*
 * Serves the built web packages below `/h5/` and passes their HTML pages through `withHost` on the
 * way. Files with a hash in their name may be cached for a year, while browsers must revalidate
 * all others. Clients that accept Brotli get compressed copies, which `packed` keeps in memory for
 * as long as the process runs.
 */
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

/** The English site serves another package under the name "index". */
export const packageAt = (host: string, name: string): string =>
  name === 'index' && host.includes('-en-') ? 'qelvorPeople' : name

const packed = new Map<string, Buffer<ArrayBuffer>>()

/**
 * Calls `read` only if the key is new, so a key must always stand for the same content.
 */
function pack(key: string, read: () => string | Buffer): Buffer<ArrayBuffer> {
  const compressed = packed.get(key) ?? brotliCompressSync(read())
  packed.set(key, compressed)
  return compressed
}

export function servePackages(folder: string): Hono {
  const app = new Hono()
  app.get('/h5/:package/:file{.*}', (c) => {
    const { package: name, file } = c.req.param()
    const root = join(folder, packageAt(c.req.header('host') ?? '', name))
    const ownPage = existsSync(join(root, 'index.html')) ? 'index.html' : 'new.html'
    // The leading slash makes `normalize` drop any `..` that would climb above `root`: `/../a.js`
    // becomes `/a.js`.
    const path = join(root, normalize(`/${file || ownPage}`))
    if (!existsSync(path) || !statSync(path).isFile()) return c.notFound()
    const type = types[extname(path)] ?? 'application/octet-stream'
    // This is `false` for other types, so `page` tells both whether the file is HTML and what to
    // send.
    const page = type.startsWith('text/html') && withHost(readFileSync(path, 'utf8'), c.req.raw)
    // Matches names such as `main-Ab3dE_9x.js`: a hyphen, eight characters, then the extension.
    const isHashed = /-[\w-]{8}\.\w+$/.test(path)
    const headers = {
      'Content-Type': type,
      'Cache-Control': isHashed ? 'max-age=31536000, immutable' : 'no-cache',
    }
    // Key of the compressed copy in `packed`. Pages can change, so for them it is their content.
    const key = isHashed ? path : page
    const read = () => page || readFileSync(path)
    // The key is `false` for files that are neither hashed nor HTML. They skip the cache, since a
    // copy stored under their path could become outdated.
    return key && c.req.header('accept-encoding')?.includes('br')
      ? c.body(pack(key, read), 200, { ...headers, 'Content-Encoding': 'br' })
      : c.body(read(), 200, headers)
  })
  // The script that reports errors and loading times. In production, another server has it.
  app.get('/dist/oxm_f.js', (c) =>
    c.body(readFileSync(join(folder, 'zq-jsapi-sdk/oxm_f.js')), 200, {
      'Content-Type': types['.js'],
      'Cache-Control': 'no-cache',
    }),
  )
  return app
}
