export class Deferred<T = unknown> {
  status: 'pending' | 'fulfilled' | 'rejected' = 'pending'
  promise?: Promise<T>
  private settle?: { resolve(value: T): void; reject(reason: unknown): void }

  constructor(readonly pageViewId = '') {
    this.promise = new Promise((resolve, reject) => {
      this.settle = { resolve, reject }
    })
    // Rejections are expected: they must not appear as uncaught errors of the page.
    this.promise.catch(() => {})
  }

  resolve(value: T): void {
    this.end('fulfilled')?.resolve(value)
  }

  reject(): void {
    const { pageViewId } = this
    this.end('rejected')?.reject({ customMsg: '已手动上报，舍弃自动上报', pageViewId })
  }

  private end(status: 'fulfilled' | 'rejected') {
    const { settle } = this
    if (settle) this.status = status
    this.settle = undefined
    this.promise = undefined
    return settle
  }
}
