/** What a page asks of the community app; the app knows the operation by its number. */
export interface AppBridgeMessage {
  type: 3
  doSomeType: number
  data?: unknown
  /** True where an answer is wanted; the app gets the name of the function to call instead. */
  callBack?: boolean | string
  /** Milliseconds to wait for the answer. */
  maxTime?: number
  /** Sent without waiting for anything. */
  sync?: boolean
  [field: string]: unknown
}

/** One of the many answers to a message whose data holds `processFn`. */
export interface StreamedAnswer {
  data: unknown
  /** Ends the stream. */
  clear: () => void
}

const words: Record<string, unknown> = { '': '', null: null, undefined }

/** An answer of the app: JSON, or one of its ways to say "nothing". */
export function parseAppValue(answer: unknown): unknown {
  if (typeof answer !== 'string') return answer
  const word = answer.replace(/^(["'])(.*)\1$/, '$2')
  if (answer && Object.prototype.hasOwnProperty.call(words, word)) return words[word]
  try {
    return JSON.parse(answer)
  } catch {
    console.log('json解析失败')
    return answer
  }
}

interface CallerOptions {
  /** Before the number of an answer function. */
  prefix: string
  send: (message: AppBridgeMessage) => void
}

/**
 * Turns messages into promises. The app answers by calling a function of the window, which stands
 * there only as long as an answer may come.
 */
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
