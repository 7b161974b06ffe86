type Print = (...args: unknown[]) => void
type Level = 'log' | 'warn' | 'error' | 'info' | 'debug'

export const LOG_LEVEL_KEY = '_oxm_log_level_'
export const MARK = '[from OXM]'

function isDebug(): boolean {
  try {
    return localStorage.getItem(LOG_LEVEL_KEY) === 'debug'
  } catch {
    return false
  }
}

const members: Record<string, Print> = {}
// Keep the original functions: this SDK replaces `console.error` later to report the page's errors,
// and must not report its own messages.
for (const name of Object.keys(console)) {
  const native = (console as unknown as Record<string, unknown>)[name]
  if (typeof native !== 'function') continue
  members[name] = (...args) => {
    if (!isDebug()) return
    if (name === 'log') native.call(console, `${MARK} ${args[0]}`, ...args.slice(1))
    else native.call(console, MARK, ...args)
  }
}

const styled = (style: string) => (text: string) => members.log(`%c${text}`, style)

export const sdkLog = {
  ...(members as Record<Level, Print>),
  green: styled('color:#67C23A'),
  yellow: styled('color:#E6A23C'),
  red: styled('color:#f56c6c'),
  blue: styled('color:#409eff'),
  bold: styled('font-weight:bold'),
}

/** Logs errors instead of throwing them: a fault in this SDK must not stop the page's own code. */
export function safeCall<A extends unknown[]>(
  work: ((...args: A) => unknown) | ((...args: A) => unknown)[],
  args: A,
  message: string,
): void {
  for (const step of Array.isArray(work) ? work : [work]) {
    try {
      step(...args)
    } catch (error) {
      sdkLog.error(message, error)
    }
  }
}
