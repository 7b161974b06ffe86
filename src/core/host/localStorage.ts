/*
 * Reads and writes JSON in the browser's storage and returns failures as `false` or `ok: false`
 * instead of throwing.
 */
import type { StorageRead } from './types'

export function parseStored(text: unknown): unknown {
  if (text === undefined || text === null || text === 'undefined') return null
  if (typeof text !== 'string') return text
  try {
    return JSON.parse(text)
  } catch {
    // Text that isn't JSON, such as `abc`, is returned unchanged.
    return text
  }
}

export function getLocalStorage(key: string): StorageRead {
  try {
    return { ok: true, value: parseStored(window.localStorage.getItem(key)) }
  } catch (error) {
    console.error(error)
    return { ok: false }
  }
}

export function setLocalStorage(key: string, value: unknown): boolean {
  try {
    // `JSON.stringify(undefined)` returns undefined; the word stored instead is read back as null.
    window.localStorage.setItem(key, JSON.stringify(value) ?? 'undefined')
    return true
  } catch (error) {
    console.error(error)
    return false
  }
}

export function removeLocalStorage(key: string): boolean {
  try {
    window.localStorage.removeItem(key)
    return true
  } catch (error) {
    console.error(error)
    return false
  }
}
