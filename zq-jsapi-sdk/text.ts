export const cutText = (text: unknown, most: number): string => String(text ?? '').slice(0, most)

const hex = (bytes: ArrayLike<number>): string =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')

export const createId = (): string => hex(crypto.getRandomValues(new Uint8Array(16)))
export const createRequestId = createId

const toBytes = (text: string): Uint8Array => new TextEncoder().encode(text)

export const byteSize = (text: string): number => toBytes(text).length

const alphabet = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'

function encodeByTable(bytes: Uint8Array): string {
  let result = ''
  for (let i = 0; i < bytes.length; i += 3) {
    const group = (bytes[i] << 16) | ((bytes[i + 1] ?? 0) << 8) | (bytes[i + 2] ?? 0)
    const digits = [18, 12, 6, 0].map((shift) => alphabet[(group >> shift) & 63])
    const used = Math.min(bytes.length - i, 3) + 1
    result += digits.slice(0, used).join('').padEnd(4, '=')
  }
  return result
}

export function encodeBase64(text: string): string {
  if (!text) return text
  const bytes = toBytes(text)
  try {
    return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
  } catch {
    return encodeByTable(bytes)
  }
}

const rotate = (value: number, bits: number) => (value << bits) | (value >>> (32 - bits))

/** A synchronous SHA-1, since `crypto.subtle` only works asynchronously. */
export function sha1(text: string): string {
  const bytes = toBytes(text)
  const view = new DataView(new ArrayBuffer((((bytes.length + 8) >> 6) + 1) * 64))
  bytes.forEach((byte, i) => {
    view.setUint8(i, byte)
  })
  view.setUint8(bytes.length, 0x80)
  view.setUint32(view.byteLength - 8, Math.floor(bytes.length / 2 ** 29))
  view.setUint32(view.byteLength - 4, bytes.length << 3)

  const hash = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0]
  const words = new Int32Array(80)
  for (let block = 0; block < view.byteLength; block += 64) {
    let [a, b, c, d, e] = hash
    for (let i = 0; i < 80; i++) {
      words[i] =
        i < 16
          ? view.getInt32(block + i * 4)
          : rotate(words[i - 3] ^ words[i - 8] ^ words[i - 14] ^ words[i - 16], 1)
      const [mixed, constant] =
        i < 20
          ? [(b & c) | (~b & d), 0x5a827999]
          : i < 40
            ? [b ^ c ^ d, 0x6ed9eba1]
            : i < 60
              ? [(b & c) | (b & d) | (c & d), 0x8f1bbcdc]
              : [b ^ c ^ d, 0xca62c1d6]
      const next = (rotate(a, 5) + mixed + e + constant + words[i]) | 0
      e = d
      d = c
      c = rotate(b, 30)
      b = a
      a = next
    }
    ;[a, b, c, d, e].forEach((value, i) => {
      hash[i] = (hash[i] + value) | 0
    })
  }
  return hash.map((word) => (word >>> 0).toString(16).padStart(8, '0')).join('')
}
