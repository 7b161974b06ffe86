/** First segments that belong to the community services. */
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
 * The address a service sees. The messenger's gateway puts its own path in front, encodes the whole
 * address once more and names language and environment behind the first segment.
 */
export function serviceUrl(address: string): URL {
  const url = new URL(address)
  if (url.pathname.startsWith('//trackerload')) url.pathname = '/xqa/open/trackerload'
  const [, proxied] = proxy.exec(url.pathname) ?? []
  if (!proxied) return url
  const plain = decodeOnce(proxied + url.search)
  const [, segment, rest] = /^\/([^/_]+)[^/]*(.*)$/s.exec(plain) ?? ['', '', '']
  // A "#" that was encoded is part of a value, not the end of the address.
  return new URL(`/${segment}${rest.replace(/#/g, '%23')}`, url.origin)
}

export const isServicePath = (path: string): boolean =>
  path.startsWith('/vaprel/') || gateways.includes(path.split('/')[1])
