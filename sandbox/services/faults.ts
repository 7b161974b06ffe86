export interface Fault {
  /**
   * Part of a path, optionally after a method: "GET posts/1001". Empty: all requests to the
   * services, but no files of the pages.
   */
  match?: string
  kind: 'wait' | 'drop' | 'lose' | 'http500' | 'http500empty' | 'notjson' | 'status'
  /** Milliseconds before `wait` continues, or before `lose` closes the connection. */
  ms?: number
  /**
   * For the kind "status": the `status` in the JSON, or "412", which the services send as the HTTP
   * status if a CSRF token has expired.
   */
  status?: string
  message?: string
  /** Number of affected requests. Missing: all until the fault is removed. */
  times?: number
  /** True if `times` applies to each URL separately. */
  each?: boolean
}

export const dropMark = 'x-sandbox-drop'

const matches = ({ match = '' }: Fault, method: string, path: string): boolean => {
  const [, wanted, part] = /^(GET|POST|PUT|DELETE) (.*)$/.exec(match) ?? ['', method, match]
  return wanted === method && path.includes(part) && (part !== '' || !path.startsWith('/h5/'))
}

const requestCounts = new WeakMap<Fault, Record<string, number>>()

function isUsedUp(fault: Fault, address: string): boolean {
  if (fault.times === undefined) return false
  if (!fault.each) return --fault.times < 0
  const counts = requestCounts.get(fault) ?? {}
  requestCounts.set(fault, counts)
  counts[address] = (counts[address] ?? 0) + 1
  return counts[address] > fault.times
}

type Serve = () => unknown
/** Uses `unref`, so that a pending timer doesn't keep the sandbox running. */
const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms).unref())
/** Makes the server close the connection instead of sending this response. */
const cut = () => new Response(null, { status: 500, headers: { [dropMark]: '1' } })

const answers: Record<
  Fault['kind'],
  (fault: Fault, serve: Serve) => Promise<Response | undefined>
> = {
  async wait({ ms = 2000 }) {
    await sleep(ms)
    return undefined
  },
  drop: async () => cut(),
  // The service handles the request, but the client never gets the response.
  async lose({ ms = 0 }, serve) {
    await serve()
    await sleep(ms)
    return cut()
  },
  http500: async () =>
    Response.json({ status: '500', message: '服务器开小差了', data: null }, { status: 500 }),
  http500empty: async () => new Response(null, { status: 500 }),
  notjson: async () =>
    new Response('<html><body>502 Bad Gateway</body></html>', {
      headers: { 'Content-Type': 'text/html' },
    }),
  status: async ({ status = '55000', message = '沙箱按要求返回的错误' }) =>
    status === '412'
      ? new Response(null, { status: 412 })
      : Response.json({ status, message, data: null }),
}

export async function applyFaults(
  faults: Fault[],
  method: string,
  path: string,
  serve: Serve,
): Promise<Response | undefined> {
  for (const fault of faults.filter((item) => matches(item, method, path))) {
    if (isUsedUp(fault, `${method} ${path}`)) continue
    const answer = await answers[fault.kind](fault, serve)
    if (answer) return answer
  }
  return undefined
}
