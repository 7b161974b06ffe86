import { isDomError } from '../lists'
import { cutText } from '../text'
import { type ErrorInput, ErrorKind } from './errorRecord'

type Source = Partial<HTMLImageElement & HTMLLinkElement>

const addressOf = (target: EventTarget | null): string | undefined => {
  const { currentSrc, src, href } = (target ?? {}) as Source
  return currentSrc || src || href
}

function pathTo(event: Event): string {
  const nodes = event.composedPath?.() ?? []
  const names = nodes.map((node) => (node as Partial<Element>).localName).filter(Boolean)
  return cutText(names.reverse().join('>'), 150)
}

function fromDomError(event: ErrorEvent): ErrorInput {
  const { name: given, message: text, code, stack } = event.error as DOMException
  const unnamed = isDomError(event.error) ? 'DOMError' : code ? `DOMException.code: ${code}` : ''
  const name = given || unnamed
  return {
    n: ErrorKind.DOM,
    fileName: event.filename || addressOf(event.target) || window.location.href,
    message: text ? `${name}: ${text}` : name,
    stack,
    line: event.lineno,
    col: event.colno,
  }
}

function fromElement(event: ErrorEvent): ErrorInput | undefined {
  const target = event.target as HTMLElement | null
  const name = target?.localName
  if (!target || !name || !['script', 'link', 'img'].includes(name)) return
  // Elements without an address load nothing, so their errors mean nothing.
  if (name === 'img' && !(target as HTMLImageElement).currentSrc) return
  if (name === 'script' && !target.getAttribute('src')?.trim()) return
  const url = event.filename || addressOf(target)
  const place = `${pathTo(event) || name} at ${cutText(url, 200)}`
  return {
    n: ErrorKind.RESOURCE,
    fileName: url,
    message: event.message || `Failed to load resource: ${place}`,
    target: name,
  }
}

export function fromErrorEvent(event: ErrorEvent): ErrorInput | undefined {
  if (typeof ErrorEvent === 'function' && event instanceof ErrorEvent) {
    return {
      n: ErrorKind.JS,
      fileName: event.filename,
      message: event.message,
      stack: event.error?.stack,
      line: event.lineno,
      col: event.colno,
    }
  }
  const { error } = event as { error?: unknown }
  if (isDomError(error) || error instanceof DOMException) return fromDomError(event)
  return fromElement(event)
}
