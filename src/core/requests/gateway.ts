export const TEXT_PROXY_PATH = '/vaprel/pgat/ProxyForText'
export const FREE_TEXT_PROXY_PATH = '/vaprel/pgat/FreeProxyForText'
export const DOWNLOAD_PROXY_PATH = '/vaprel/pgat/fg/ProxyForDownLoad'
export const FREE_DOWNLOAD_PROXY_PATH = '/vaprel/pgat/fg/FreeProxyForDownLoad'

/** The gateway needs language and environment in the first segment, as in "/qzapi_en_beta". */
export function throughGateway(
  path: string,
  to: { proxy: string; english: boolean; env: string; prod: boolean },
): string {
  const segment = `/${path.split('/')[1] ?? ''}`
  const ending = (to.english ? '_en' : '') + (to.prod ? '' : `_${to.env}`)
  return path.replace(segment, () => to.proxy + segment + ending)
}
