/** A path in which every inserted id stays one segment; empty, and so never sent, if one cannot. */
export function path(fixed: TemplateStringsArray, ...ids: (string | number)[]): string {
  const texts = ids.map(String)
  // Encoding leaves "." and ".." alone; the browser would then shorten the path to another service.
  if (texts.includes('.') || texts.includes('..')) return ''
  return String.raw({ raw: fixed }, ...texts.map((id) => encodeURIComponent(id)))
}
