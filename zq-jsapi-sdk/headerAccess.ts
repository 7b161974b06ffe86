export interface HeaderAccess {
  has(name: string): boolean
  set(name: string, value: string): void
  get(name: string): string | null
}

const same = (a: unknown, b: string) => String(a).toLowerCase() === b.toLowerCase()

const byPairs = (pairs: [string, string][]): HeaderAccess => ({
  set: (name, value) => {
    pairs.push([name, value])
  },
  has: (name) => pairs.some(([key]) => same(key, name)),
  get: (name) => pairs.find(([key]) => key === name)?.[1] ?? null,
})

/** Calls `options` at each access, because `headers` may only exist after the first `set`. */
function byRecord(
  options: () => { headers?: Record<string, string> } | undefined,
  create: () => void,
) {
  const headers = () => options()?.headers
  const access: HeaderAccess = {
    set(name, value) {
      create()
      headers()![name] = value
    },
    has: (name) => Object.keys(headers() ?? {}).some((key) => same(key, name)),
    get: (name) => headers()?.[name] ?? null,
  }
  return access
}

/** For headers that can't be read: claims to have every header, so that this SDK adds none. */
const untouchable: HeaderAccess = { set() {}, has: () => true, get: () => null }

const isHeaders = (value: unknown): value is Headers =>
  typeof Headers === 'function' && value instanceof Headers

const byHeaders = (headers: Headers): HeaderAccess => ({
  set: (name, value) => headers.set(name, value),
  has: (name) => headers.has(name),
  get: (name) => headers.get(name),
})

export function headerAccessForArgs(args: unknown[]): HeaderAccess {
  try {
    const [input, options] = args as [unknown, { headers?: unknown } | undefined]
    if (options) {
      if (isHeaders(options.headers)) return byHeaders(options.headers)
      if (Array.isArray(options.headers)) return byPairs(options.headers)
    } else if (typeof Request === 'function' && input instanceof Request) {
      return byHeaders(input.headers)
    }
    const current = () => args[1] as { headers?: Record<string, string> } | undefined
    return byRecord(current, () => {
      args[1] ??= {}
      current()!.headers ??= {}
    })
  } catch {
    return untouchable
  }
}
