import { safeCall } from '../log'
import { wrapMethod } from '../wrap'
import { type ErrorInput, ErrorKind } from './errorRecord'

type FrameworkError = Error & { line?: number; column?: number }
type Push = (input: ErrorInput) => void

interface Application {
  config?: { errorHandler?: unknown }
}
interface Hooks {
  /** The page's Vue application, if the page passes it to this SDK. */
  __OXM_APP__?: Application
  Vue?: Application
  /** Function of the page that its error boundaries call. This SDK wraps it to see the errors. */
  __OXM_ON_ERROR__?: unknown
}

const describe = (n: ErrorKind, error: FrameworkError, info?: unknown): ErrorInput => ({
  n,
  message: error?.message || (info === undefined ? undefined : String(info)),
  stack: error?.stack,
  fileName: window.location.href,
  line: error?.line,
  col: error?.column,
})

type Constructor = Application & { super?: Constructor }

function applicationOf(node: Node): Application | undefined {
  const { __vue_app__: application, __vue__: instance } = node as {
    __vue_app__?: Application
    __vue__?: { constructor: unknown }
  }
  if (application || !instance) return application
  let top = instance.constructor as Constructor
  for (let steps = 0; top.super; steps++) {
    if (steps === 3) return
    top = top.super
  }
  return top
}

/** Looks inside the first few nodes only, because applications are mounted near the top. */
function searchDocument(): Application | undefined {
  let visits = 0
  const search = (parent: Node): Application | undefined => {
    if (visits++ >= 4) return
    for (const node of Array.from(parent.childNodes)) {
      const found = applicationOf(node) ?? search(node)
      if (found) return found
    }
  }
  return document.body ? search(document.body) : undefined
}

export function hookFramework(push: Push): void {
  const { __OXM_APP__, Vue } = window as Hooks
  const config = (__OXM_APP__ ?? Vue ?? searchDocument())?.config
  if (!config) return
  wrapMethod(
    config,
    'errorHandler',
    (previous) =>
      function (error, instance, info) {
        if (typeof previous === 'function') previous.call(this, error, instance, info)
        else console.error(error)
        safeCall(() => push(describe(ErrorKind.FRAMEWORK, error, info)), [], '框架错误上报失败')
      },
  )
}

export function hookSecondFramework(push: Push): void {
  if (typeof (window as Hooks).__OXM_ON_ERROR__ !== 'function') return
  wrapMethod(
    window,
    '__OXM_ON_ERROR__',
    (previous) =>
      function (...args) {
        const result = previous.apply(this, args)
        safeCall(() => push(describe(ErrorKind.FRAMEWORK2, args[0])), [], '框架错误上报失败')
        return result
      },
  )
}
