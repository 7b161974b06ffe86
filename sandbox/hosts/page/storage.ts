/*
 * Wraps `localStorage` behind a prefix built from the host kind, so that each kind keeps its own
 * entries on the same origin. The JSON helpers go through this wrapper.
 */
import { kind } from './options'

export interface HostStorage {
  get(key: string): string | null
  set(key: string, value: string): void
  remove(key: string): void
  clear(): void
}

const prefix = `sandbox.${kind}.`

/** Simulates the storage of an app, in `localStorage` with a prefix that no page uses. */
export const storage: HostStorage = {
  get: (key) => localStorage.getItem(prefix + key),
  set: (key, value) => localStorage.setItem(prefix + key, value),
  remove: (key) => localStorage.removeItem(prefix + key),
  clear() {
    // `Object.keys` returns a fixed list, so removing entries inside the loop doesn't skip any.
    for (const key of Object.keys(localStorage)) {
      if (key.startsWith(prefix)) localStorage.removeItem(key)
    }
  },
}

/**
 * The fallback covers a missing key, text that isn't valid JSON and storage access that throws.
 */
export function readJson<T>(key: string, fallback: T): T {
  try {
    const text = storage.get(key)
    return text === null ? fallback : (JSON.parse(text) as T)
  } catch {
    return fallback
  }
}

export const writeJson = (key: string, value: unknown): void =>
  storage.set(key, JSON.stringify(value))
