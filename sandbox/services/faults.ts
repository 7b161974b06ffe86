/** Errors and delays that the sandbox produces on request. */
export interface Fault {
  /**
   * Part of a path, or a method, a blank and part of a path. Empty: every answer of the services.
   * Files of the pages are met by name only, such as "/h5/" or "ReplyBar".
   */
  match?: string
  kind: 'wait' | 'drop' | 'lose' | 'http500' | 'http500empty' | 'notjson' | 'status'
  /** How long `wait` waits, and `lose` keeps silent before it cuts the connection. */
  ms?: number
  /** What `status` answers; "412" is an HTTP status. */
  status?: string
  message?: string
  /** How often; without it until told otherwise. */
  times?: number
  /** `times` counts for each address on its own. */
  each?: boolean
}

export const dropMark = 'x-sandbox-drop'

const matches = ({ match = '' }: Fault, method: string, path: string): boolean => {
  const [, wanted, part] = /^(GET|POST|PUT|DELETE) (.*)$/.exec(match) ?? ['', method, match]
  return wanted === method && path.includes(part) && (part !== '' || !path.startsWith('/h5/'))
}

/** How often a fault with `each` met which address. */
const met = new WeakMap<Fault, Record<string, number>>()

function isUsedUp(fault: Fault, address: string): boolean {
  if (fault.times === undefined) return false
  if (!fault.each) return --fault.times < 0
  const counts = met.get(fault) ?? {}
  met.set(fault, counts)
  counts[address] = (counts[address] ?? 0) + 1
  return counts[address] > fault.times
}

type Serve = () => unknown
/** Nobody hears the answer once the sandbox ends, so it doesn't wait for it. */
const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms).unref())
/** Whoever has the connection cuts it. */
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
  // What was asked for is done, and nobody hears of it.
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

/** The fault that meets this request: several may wait, one answers. */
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
