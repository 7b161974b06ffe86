/*
 * Receives new bullets of one video over a WebSocket and hands them to the `message` callback.
 * `init` replaces the connection when the video changes, and a timer sends pings while nothing
 * arrives.
 */
import type { Bullet, Id } from '../../core/records'
import { appInfo } from '../../core/state/app'

export const barrageSocket = {
  wsHeartTimes: 50000,
  wsTimeOut: null as number | null,
  websocket: null as WebSocket | null,
  videoId: '' as Id,
  message: null as ((bullet: Bullet) => void) | null,

  init({ wsUrl, videoId }: { wsUrl: string; videoId: Id }) {
    if (!('WebSocket' in window)) return null
    if (this.websocket && this.videoId === videoId) return this
    this.destroy()
    this.videoId = videoId
    // Replaces only the start of the address, so `https` turns into `wss`.
    const origin = appInfo.baseUrl.replace(/^http/, 'ws')
    const socket = new WebSocket(`${origin}${wsUrl}?videoId=${encodeURIComponent(videoId)}`)
    this.websocket = socket
    // Ignores late events of a socket that was closed or replaced.
    const whileCurrent =
      <E>(run: (event: E) => void) =>
      (event: E) => {
        if (this.websocket === socket) run(event)
      }
    socket.onopen = whileCurrent(() => this.open())
    socket.onerror = whileCurrent(() => this.error())
    socket.onclose = whileCurrent(() => this.close())
    socket.onmessage = whileCurrent(({ data }: MessageEvent) => {
      // Any message, even a `pong`, restarts the timer. A ping is therefore sent only after 50
      // seconds of silence.
      this.resetHeartBeat()
      if (typeof data !== 'string' || !data || data === 'pong') return
      let bullet: Bullet | null
      try {
        bullet = JSON.parse(data)
      } catch {
        return
      }
      if (bullet && typeof bullet === 'object') this.message?.(bullet)
    })
    return this
  },

  open(): void {
    this.wsTimeOut = window.setInterval(() => {
      if (this.websocket?.readyState === WebSocket.OPEN) this.websocket.send('ping')
    }, this.wsHeartTimes)
  },

  error(): void {
    console.log('error')
  },

  close(): void {
    if (this.wsTimeOut !== null) window.clearInterval(this.wsTimeOut)
    this.wsTimeOut = null
  },

  resetHeartBeat(): void {
    // Clears the old interval first. Otherwise it would go on running with its id lost.
    this.close()
    this.open()
  },

  destroy(): void {
    this.close()
    const { websocket } = this
    // Cleared before closing, so that the socket's late `close` event is ignored and can't stop
    // the timer of a successor.
    this.websocket = null
    websocket?.close()
  },
}
