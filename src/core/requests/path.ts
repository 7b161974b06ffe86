/** Builds a URL path with encoded ids. Empty, and so never sent, if an id is "." or "..". */
export function path(fixed: TemplateStringsArray, ...ids: (string | number)[]): string {
  const texts = ids.map(String)
  // Encoding keeps these, and the browser would shorten the path to that of another service.
  if (texts.includes('.') || texts.includes('..')) return ''
  return String.raw({ raw: fixed }, ...texts.map((id) => encodeURIComponent(id)))
}
