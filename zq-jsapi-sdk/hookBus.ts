import { sdkLog } from './log'

// biome-ignore lint/suspicious/noExplicitAny: each hook has arguments of its own
export type Listener = (...args: any[]) => unknown

export class HookBus {
  private listeners = new Map<string, Listener[]>()

  on(name: string, listener: Listener): void {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener])
  }

  once(name: string, listener: Listener): void {
    const wrapper: Listener = (...args) => {
      this.off(name, wrapper)
      return listener(...args)
    }
    this.on(name, wrapper)
  }

  off(name?: string, listener?: Listener): void {
    if (name === undefined) this.listeners.clear()
    else if (!listener) this.listeners.delete(name)
    else {
      const list = (this.listeners.get(name) ?? []).slice()
      const index = list.indexOf(listener)
      if (index >= 0) list.splice(index, 1)
      this.listeners.set(name, list)
    }
  }

  emit(name: string, ...args: unknown[]): void {
    for (const listener of this.listeners.get(name) ?? []) {
      try {
        listener(...args)
      } catch (error) {
        sdkLog.error(error)
      }
    }
  }
}
