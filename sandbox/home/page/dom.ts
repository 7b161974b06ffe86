/**
 * Small helpers for building elements and for keeping values in the local storage. `create` sets
 * DOM properties, not attributes, hence `className`, and it skips children that are false,
 * undefined or empty, so callers can pass optional parts directly.
 */
type Child = Node | string | false | undefined

export function create<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Partial<HTMLElementTagNameMap[K]> = {},
  ...children: Child[]
): HTMLElementTagNameMap[K] {
  const element = Object.assign(document.createElement(tag), properties)
  element.append(...children.filter((child): child is Node | string => Boolean(child)))
  return element
}

/** Turns "页面 / Pages" into the Chinese text followed by the English one in a `<small>`. */
export function bilingual(text: string): (string | Node)[] {
  // A text without " / ", such as "HTTP 500", leaves the second part undefined, and `create` then
  // makes an empty `<small>`.
  const [chinese, english] = text.split(' / ')
  return [chinese, create('small', { lang: 'en' }, english)]
}

export const byId = (id: string): HTMLElement => document.getElementById(id)!

export function remember(key: string, value: unknown): void {
  localStorage.setItem(`sandbox.home.${key}`, JSON.stringify(value))
}

export function recall<T>(key: string, fallback: T): T {
  // Text that isn't valid JSON, or storage that the browser blocks, leads to the fallback just
  // like a missing key.
  try {
    const text = localStorage.getItem(`sandbox.home.${key}`)
    return text === null ? fallback : (JSON.parse(text) as T)
  } catch {
    return fallback
  }
}
