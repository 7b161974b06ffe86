const playFlag = 'schemeSecret=1'

export function formPlayUrl(url: string, isAudio: boolean): string {
  if (!url) return url
  const secure = url.replace(/^http:\/\//, 'https://')
  if (isAudio || secure.includes(playFlag)) return secure
  return `${secure}${secure.includes('?') ? '&' : '?'}${playFlag}`
}

export function sourceType(url: string): string {
  if (url.endsWith('play')) return 'audio/mpeg'
  return url.includes('.mp4') ? 'video/mp4' : 'application/x-mpegURL'
}

/** Removes scheme and query. Adds the host to relative URLs: the player reports absolute ones. */
const bareUrl = (url = '') =>
  url
    .replace(/^https?:/, '')
    .replace(/^\/(?!\/)/, `//${window.location.host}/`)
    .split('?')[0]

export const isSameVideoUrl = (a: string | undefined, b: string): boolean =>
  bareUrl(a) === bareUrl(b)
