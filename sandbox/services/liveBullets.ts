/*
 * Speaks just enough of the WebSocket protocol on raw sockets to push new bullets to the viewers
 * of a video. An upgrade request puts its socket into the set for its sample data and video, and
 * sendLiveBullet writes to that same set, so both must build the key with room. The sets live in
 * memory, and a socket leaves its set when it closes.
 */
import { createHash } from 'node:crypto'
import type { IncomingMessage, Server } from 'node:http'
import type { Duplex } from 'node:stream'
import type { Bullet, Id } from '../../src/core/records'
import { sampleDataName } from './call'

/** Path of the web socket that sends new bullets: comments that fly over a video. */
export const LIVE_BULLETS = '/qzapi/app/user/v1/video/barrage/live'

const watchers = new Map<string, Set<Duplex>>()
const room = (world: string, videoId: Id) => `${world} ${videoId}`

/**
 * Builds an unmasked frame: 0x81 marks a complete text message, and 126 announces a two-byte
 * length. A body of 300 bytes gets the head 0x81, 126, 1, 44.
 */
function textFrame(text: string): Buffer {
  const body = Buffer.from(text)
  const { length } = body
  const head = length < 126 ? [0x81, length] : [0x81, 126, length >> 8, length & 255]
  return Buffer.concat([Buffer.from(head), body])
}

function welcome({ headers }: IncomingMessage, socket: Duplex): void {
  const proof = createHash('sha1')
    .update(`${headers['sec-websocket-key']}258EAFA5-E914-47DA-95CA-C5AB0DC85B11`)
    .digest('base64')
  const lines = [
    'HTTP/1.1 101 Switching Protocols',
    'Upgrade: websocket',
    'Connection: Upgrade',
    `Sec-WebSocket-Accept: ${proof}`,
  ]
  socket.write(`${lines.join('\r\n')}\r\n\r\n`)
}

/** Ignores other web sockets, such as the one for live reload. */
export function serveLiveBullets(server: Server): void {
  server.on('upgrade', (request: IncomingMessage, socket: Duplex) => {
    const url = new URL(request.url ?? '/', 'http://localhost')
    if (url.pathname !== LIVE_BULLETS) return
    const key = room(sampleDataName(request.headers.cookie), url.searchParams.get('videoId') ?? '')
    const phones = watchers.get(key) ?? new Set()
    watchers.set(key, phones.add(socket))
    socket.on('close', () => phones.delete(socket))
    socket.on('error', () => socket.destroy())
    // The low four bits of the first byte are the opcode: 1 is text, and others, such as 8 for
    // close, end the connection.
    socket.on('data', ([opcode]: Buffer) => {
      const isText = (opcode & 15) === 1
      if (isText) socket.write(textFrame('pong'))
      else socket.end()
    })
    welcome(request, socket)
  })
}

export function sendLiveBullet(request: Request, videoId: Id, bullet: Bullet): void {
  const world = sampleDataName(request.headers.get('cookie'))
  for (const phone of watchers.get(room(world, videoId)) ?? [])
    phone.write(textFrame(JSON.stringify(bullet)))
}
