import type { Listener } from './hookBus'
import { sdkLog } from './log'

export class ApiManager {
  private apis = new Map<string, Listener>()

  registApi(name: string, run: Listener): boolean {
    if (typeof name !== 'string' || typeof run !== 'function') return false
    this.apis.set(name, run)
    return true
  }

  executeApi(name: string, ...args: unknown[]): unknown {
    if (typeof name !== 'string') return false
    const run = this.apis.get(name)
    if (run) return run(...args)
    sdkLog.red(`${name}方法不存在`)
    return false
  }
}
