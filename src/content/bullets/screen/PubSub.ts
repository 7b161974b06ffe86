/**
 * Keeps a list of handlers for each event name and calls them synchronously, in the order of their
 * registration, with the emitted arguments.
 */
type Handler<Arguments extends unknown[]> = (...args: Arguments) => void

export class PubSub<Events extends Record<string, unknown[]>> {
  private handlers: { [Name in keyof Events]?: Handler<Events[Name]>[] } = {}

  on<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): this {
    if (typeof handler !== 'function') throw new Error('订阅事件不是函数')
    // Builds a new array instead of pushing, so a handler that subscribes during `emit` doesn't
    // change the running loop.
    this.handlers[name] = [...(this.handlers[name] ?? []), handler]
    return this
  }

  emit<Name extends keyof Events>(name: Name, ...args: Events[Name]): this {
    for (const handler of this.handlers[name] ?? []) handler(...args)
    return this
  }

  off<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): this {
    const handlers = this.handlers[name]
    if (!handlers) throw new Error(`"${String(name)}"事件未注册`)
    if (typeof handler !== 'function') throw new Error('off需要传入事件名，和处理函数')
    // Drops every registration of this handler. The emptied list stays, so a repeated `off`
    // doesn't throw.
    this.handlers[name] = handlers.filter((one) => one !== handler)
    return this
  }
}
