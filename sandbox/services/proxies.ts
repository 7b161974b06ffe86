/** First path segments of the community's services. */
export const gateways = [
  'qzapi',
  'qzgw',
  'qzperson',
  'enperson',
  'qzmedia',
  'qzrecommend',
  'qzai',
  'mngapi',
  'paper',
  'activityapi',
  'static',
  'tinyimage',
  'qztinyimage',
  'xqa',
]

const proxy =
  /^\/vaprel\/pgat\/(?:ProxyForText|FreeProxyForText|fg\/ProxyForDownLoad|fg\/FreeProxyForDownLoad)(\/.*)$/

function decodeOnce(text: string): string {
  try {
    return decodeURI(text)
  } catch {
    return text
  }
}

/**
 * Restores the URL of a service. For requests through the company's gateway, the client adds a path
 * in front, encodes the URL twice, and appends language and environment to the first segment.
 */
export function serviceUrl(address: string): URL {
  const url = new URL(address)
  if (url.pathname.startsWith('//trackerload')) url.pathname = '/xqa/open/trackerload'
  const [, proxied] = proxy.exec(url.pathname) ?? []
  if (!proxied) return url
  const plain = decodeOnce(proxied + url.search)
  const [, segment, rest] = /^\/([^/_]+)[^/]*(.*)$/s.exec(plain) ?? ['', '', '']
  return new URL(`/${segment}${rest.replace(/#/g, '%23')}`, url.origin)
}

export const isServicePath = (path: string): boolean =>
  path.startsWith('/vaprel/') || gateways.includes(path.split('/')[1])
