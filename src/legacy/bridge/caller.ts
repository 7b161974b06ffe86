export interface AppBridgeMessage {
  type: 3
  doSomeType: number
  data?: unknown
  /** True if the caller wants a response. The app gets the name of a global function to call. */
  callBack?: boolean | string
  /** Milliseconds to wait for the response, which is null after that. */
  maxTime?: number
  /** Tells the app that the caller expects no response. */
  sync?: boolean
  [field: string]: unknown
}

/** Argument of `processFn`, which is called for each of several responses. */
export interface StreamedAnswer {
  data: unknown
  clear: () => void
}

const emptyValues: Record<string, unknown> = { '': '', null: null, undefined }

/** The app sends JSON, or one of several texts that mean "no value". */
export function parseAppValue(answer: unknown): unknown {
  if (typeof answer !== 'string') return answer
  const word = answer.replace(/^(["'])(.*)\1$/, '$2')
  if (answer && Object.prototype.hasOwnProperty.call(emptyValues, word)) return emptyValues[word]
  try {
    return JSON.parse(answer)
  } catch {
    console.log('json解析失败')
    return answer
  }
}

interface CallerOptions {
  prefix: string
  send: (message: AppBridgeMessage) => void
}

export function createCaller({ prefix, send }: CallerOptions) {
  const answers = window as unknown as Record<string, ((answer: unknown) => void) | undefined>
  let count = 0

  return function callAppBridge(message: AppBridgeMessage): Promise<unknown> {
    const name = prefix + ++count
    const clear = () => delete answers[name]
    return new Promise((resolve, reject) => {
      try {
        const { maxTime, ...sent } = message
        const { processFn, ...data } = Object(message.data) as {
          processFn?: (answer: StreamedAnswer) => void
        }
        if (processFn) sent.data = data
        if (message.callBack !== true) {
          send(sent as AppBridgeMessage)
          resolve(true)
          return
        }
        sent.callBack = name
        if (typeof processFn === 'function') {
          answers[name] = (answer) => processFn({ data: parseAppValue(answer), clear })
          send(sent as AppBridgeMessage)
          resolve(true)
          return
        }
        let timer = 0
        answers[name] = (answer) => {
          window.clearTimeout(timer)
          clear()
          resolve(parseAppValue(answer))
        }
        if (maxTime) {
          timer = window.setTimeout(() => {
            console.log('原生请求接口超时，20秒后自动执行callback', message.doSomeType)
            answers[name]?.(null)
          }, maxTime)
        }
        send(sent as AppBridgeMessage)
      } catch (error) {
        clear()
        reject(error)
      }
    })
  }
}
