import type { HttpBindings } from '@hono/node-server'
import { type Context, Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { type Call, type Route, ServiceError, sampleDataName } from './call'
import { type Community, createCommunity } from './community'
import { accounts } from './data/accounts'
import { HOME } from './data/addresses'
import { applyFaults, dropMark, type Fault } from './faults'
import { withNulls } from './nulls'
import { isServicePath, serviceUrl } from './proxies'
import { allRoutes } from './routes'
import { createTokens, type Tokens } from './tokens'

/** Sample data and simulated faults. Visitors with the same `sandbox_world` cookie share them. */
interface World {
  community: Community
  faults: Fault[]
  /**
   * Faults that requests define in a `sandbox_fault` header or cookie. The key is its value. They
   * are stored, because a fault with `times` must end after this number of requests.
   */
  ownFaults: Map<string, Fault[]>
  tokens: Tokens
}

/** Limits the memory: a world takes up to 10 MB, and each browser test creates new ones. */
const KEPT_WORLDS = 30

const createWorld = (): World => ({
  community: createCommunity(),
  faults: [],
  ownFaults: new Map(),
  tokens: createTokens(),
})

const envelope = (data: unknown) => ({ status: '0', message: 'success', data: data ?? null })

/** The activity service returns its status as a number, with a special one for guests. */
const numbered = (path: string, reply: { status: string; message: string; data: unknown }) =>
  path.startsWith('/activityapi/')
    ? { ...reply, status: reply.status === '55000' ? 1100000 : Number(reply.status) }
    : reply

async function readBody(request: Request): Promise<unknown> {
  if (!request.headers.get('content-type')?.includes('json')) return {}
  const text = await request.text()
  return text ? JSON.parse(text) : {}
}

/** An invalid response: if the connection just closed, browsers would retry the request. */
const brokenAnswer = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n'

/** Reads the body first: a delayed request must succeed even if the sender disconnects. */
const takeIn = async (request: Request): Promise<Request> =>
  request.body ? new Request(request, { body: await request.arrayBuffer() }) : request

const isEmptyBody = (body: unknown) => body === null || typeof body !== 'object'

export function createServices(): Hono {
  const worlds = new Map<string, World>()
  const app = new Hono()
  const inner = new Hono<{ Bindings: { world: World; url: URL } }>({
    getPath: (request, options) =>
      (options?.env as { url: URL } | undefined)?.url.pathname ?? new URL(request.url).pathname,
  })
  // Hono uses the first matching route, so fixed segments must come before parameters.
  const rank = ({ path }: Route) => path.replace(/:[^/]+/g, '\uffff')
  for (const route of [...allRoutes].sort((a, b) => (rank(a) < rank(b) ? -1 : 1)))
    inner.on(route.method, route.path, async (c) => {
      const { world, url } = c.env
      const user =
        accounts.find(({ key }) => key === (getCookie(c, 'sandbox_user') ?? 'staff')) ?? accounts[0]
      const body = route.method === 'GET' ? {} : await readBody(c.req.raw)
      const call: Call = {
        world: world.community,
        user,
        member() {
          if (!user.userId) throw new ServiceError('55000', '请先登录')
          return user
        },
        moderator() {
          if (!user.moderates) throw new ServiceError('47000', '没有操作权限')
          return user
        },
        at: c.req.param() as Record<string, string>,
        query: Object.fromEntries(url.searchParams),
        body: isEmptyBody(body) ? {} : body,
        request: c.req.raw,
      }
      const answer = await route.answer(call)
      if (answer instanceof Response) return answer
      return c.json(numbered(url.pathname, envelope(withNulls(route.path, answer))))
    })
  inner.notFound((c) =>
    c.json({ status: '404', message: `沙箱没有这个接口：${c.env.url.pathname}`, data: null }, 404),
  )
  inner.onError((error, c) => {
    if (error instanceof ServiceError)
      return c.json(
        numbered(c.env.url.pathname, {
          status: error.status,
          message: error.message,
          data: error.data,
        }),
      )
    console.error(`${c.req.method} ${c.env.url.pathname}`, error)
    return c.json({ status: '500', message: '沙箱出错了，详见终端', data: null }, 500)
  })

  const worldOf = (request: Request): World => {
    const name = sampleDataName(request.headers.get('cookie'))
    const world = worlds.get(name) ?? createWorld()
    // Moves this world to the end, so that the least recently used one is deleted first.
    worlds.delete(name)
    worlds.set(name, world)
    if (worlds.size > KEPT_WORLDS) worlds.delete([...worlds.keys()][0])
    return world
  }

  app.post('/sandbox/reset', (c) => {
    const world = worldOf(c.req.raw)
    Object.assign(world, createWorld())
    return c.json(envelope(null))
  })
  app.delete('/sandbox/world', (c) => {
    worlds.delete(sampleDataName(c.req.header('cookie')))
    return c.json(envelope(null))
  })
  app.post('/sandbox/faults', async (c) => {
    const newFaults = (await c.req.json()) as Fault | Fault[]
    worldOf(c.req.raw).faults.push(...[newFaults].flat())
    return c.json(envelope(worldOf(c.req.raw).faults))
  })
  app.delete('/sandbox/faults', (c) => {
    worldOf(c.req.raw).faults = []
    return c.json(envelope(null))
  })
  app.post('/sandbox/tokens/expire', (c) => {
    worldOf(c.req.raw).tokens.expire()
    return c.json(envelope(null))
  })

  const faultsFor = (c: Context): Fault[] => {
    const world = worldOf(c.req.raw)
    const requestFaults = c.req.header('sandbox_fault') ?? getCookie(c, 'sandbox_fault') ?? ''
    if (requestFaults && !world.ownFaults.has(requestFaults))
      world.ownFaults.set(
        requestFaults,
        [JSON.parse(decodeURIComponent(requestFaults)) as Fault | Fault[]].flat(),
      )
    return [...(world.ownFaults.get(requestFaults) ?? []), ...world.faults]
  }
  const answerWith = (trouble: Response, c: Context) => {
    const { socket } = (c.env as Partial<HttpBindings>)?.incoming ?? {}
    if (trouble.headers.has(dropMark)) socket?.end(brokenAnswer, () => socket.destroy())
    return trouble
  }

  app.get('/h5/*', async (c, next) => {
    const trouble = await applyFaults(faultsFor(c), 'GET', c.req.path, next)
    return trouble ? answerWith(trouble, c) : next()
  })

  app.all('*', async (c, next) => {
    const url = serviceUrl(c.req.url)
    if (!isServicePath(url.pathname)) return next()
    const world = worldOf(c.req.raw)
    const request = await takeIn(c.req.raw)
    const serve = () => inner.fetch(request, { world, url })
    const trouble =
      (await applyFaults(faultsFor(c), c.req.method, url.pathname, serve)) ??
      world.tokens.check(c.req.raw, url.pathname)
    if (trouble) return answerWith(trouble, c)
    const answer = await serve()
    if (!answer.headers.get('content-type')?.includes('json') && !answer.headers.has('location'))
      return answer
    // Links in the records contain the community's own origin: make them lead to the sandbox.
    const { origin } = new URL(c.req.url)
    const headers = new Headers(answer.headers)
    headers.delete('content-length')
    const location = headers.get('location')
    if (location) headers.set('location', location.replace(HOME, origin))
    return new Response(answer.body && (await answer.text()).split(HOME).join(origin), {
      status: answer.status,
      headers,
    })
  })
  return app
}
