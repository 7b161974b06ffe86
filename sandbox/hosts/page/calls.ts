import { addressOption, phoneFrame } from './options'
import type { Fault, HostCall } from './types'

/** The page that was opened first. It contains the others in frames and stores what they share. */
export const root: Window = phoneFrame?.dataset.hostPage ? window.parent : window

function startFaults(): Record<string, Fault> {
  const faults: Record<string, Fault> = {}
  for (const fault of ['fail', 'silent', 'missing'] as Fault[]) {
    for (const name of addressOption(fault)?.split(',') ?? []) if (name) faults[name] = fault
  }
  return faults
}

const calls = (window.__hostCalls = root.__hostCalls ??= [])
const faults = (window.__hostFaults = Object.assign((root.__hostFaults ??= {}), startFaults()))

export const faultOf = (name: string): Fault | undefined => faults[name] ?? faults['*']

/**
 * Creates the recorded calls as objects of the first page, which stores them. Objects of this page
 * would keep it in memory after it closes.
 */
const { JSON: rootJson } = root as Window & typeof globalThis

/** A copy that later changes don't affect. Functions become names, because JSON drops them. */
function snapshot(value: unknown): unknown {
  try {
    const text = JSON.stringify(value, (_, part) =>
      typeof part === 'function' ? `${part.name || 'function'}()` : part,
    )
    return text === undefined ? undefined : rootJson.parse(text)
  } catch {
    return String(value)
  }
}

/** The sandbox's home page shows the phone in a frame, and lists its calls. */
function report(call: HostCall): void {
  if (root.parent !== root) root.parent.postMessage({ type: 'sandbox-call', call }, window.origin)
}

const pageId = Math.random().toString(36).slice(2, 7)
let count = 0

export function record(name: string, args: unknown): HostCall {
  const page = window.location.pathname.split('/')[2] + window.location.hash.split('?')[0]
  const call: HostCall = Object.assign(rootJson.parse('{}'), {
    id: `${pageId}-${++count}`,
    name,
    args: snapshot(args),
    state: 'waiting',
    page,
  })
  calls.push(call)
  report(call)
  return call
}

export function finish(call: HostCall, state: HostCall['state'], answer?: unknown): void {
  call.state = state
  call.answer = snapshot(answer)
  report(call)
}

export const refusal = (message: string, errorCode = '1001') => ({
  errorCode,
  errorMessage: message,
})

/** Runs and records a call to the simulated app. If a fault is set, it fails or never responds. */
export async function answer<T>(
  name: string,
  args: unknown,
  work: () => T | Promise<T>,
): Promise<T> {
  const call = record(name, args)
  const fault = faultOf(name)
  if (fault === 'silent') {
    finish(call, 'silent')
    return new Promise<T>(() => {})
  }
  try {
    if (fault) throw refusal(`${name} was told to fail`)
    const result = await work()
    finish(call, 'done', result)
    return result
  } catch (error) {
    finish(call, 'failed', error)
    throw error
  }
}
