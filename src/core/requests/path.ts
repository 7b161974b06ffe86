/** Builds a URL path with encoded ids. Empty if an id is "." or "..", so that nothing is sent. */
export function path(fixed: TemplateStringsArray, ...ids: (string | number)[]): string {
  const texts = ids.map(String)
  // Encoding doesn't change them, and the browser would resolve "/posts/../vote" to "/vote".
  if (texts.includes('.') || texts.includes('..')) return ''
  return String.raw({ raw: fixed }, ...texts.map((id) => encodeURIComponent(id)))
}
