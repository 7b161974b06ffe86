/*
 * Finds the address that a link should lead to now. `resolveRedirectUrl` asks the server about
 * content that may have moved, while `rewriteTopicUrl` replaces parts of known addresses and needs
 * a request only for the birthday page. Both return the given address if none of their rules
 * applies.
 */
import { commonApi } from '../api/commonApi'
import { isProd } from '../env'
import { getHashQuery } from '../page/url'
import { BIRTHDAY_ORIGIN, BIRTHDAY_TEST_ORIGIN } from '../settings'
import { appInfo } from '../state/app'

const hasAny = (address: string, parts: string[]) => parts.some((part) => address.includes(part))

async function getBirthdayUrl(): Promise<string> {
  const { status, data } = await commonApi.switchConfig()
  if (status !== '0' || !data) return ''
  return `${isProd() ? BIRTHDAY_ORIGIN : BIRTHDAY_TEST_ORIGIN}/birthday/#/homeH5`
}

/** Requests the current URL of a post or other content that may have moved. */
export async function resolveRedirectUrl(address: string): Promise<string> {
  if (!address.startsWith(appInfo.baseUrl)) return address
  const query = getHashQuery(address)
  let target = address
  // Changes `target` only after a successful answer that contains a URL, so a failed request
  // leaves the link as it was.
  const requestTarget = async (request: typeof commonApi.getRedirectUrl) => {
    const { status, data } = await request(query)
    if (status === '0' && data?.redirectUrl) target = data.redirectUrl
  }
  if (address.includes('/qzapi/user/v1/posts/redirect?uuid=') && query.uuid) {
    await requestTarget(commonApi.getRedirectUrl)
  }
  // Both requests use the query of the original address. If both find a URL, this later one wins.
  if (query.resourceType && query.resourceId) await requestTarget(commonApi.getRedirectUrlById)
  return target
}

/** Replaces some links to PC pages by links to phone pages, and old links to the birthday page. */
export async function rewriteTopicUrl(address: string): Promise<string> {
  const birthday = ['/h5/topic/#/birthday', '/next/topic/#/birthday', '/next/#/birthday']
  if (hasAny(address, birthday)) {
    const url = await getBirthdayUrl()
    if (url) return url
  }
  // Birthday links get here too if their request gave no URL. For example, `/next/#/rolemodel`
  // becomes `/h5/topic/#/rolemodel`.
  for (const start of ['/next/#/', '/next/topic/#/']) {
    const pages = ['rolemodel', 'birthday', 'events-at-a-glance'].map((page) => start + page)
    if (hasAny(address, pages)) return address.replace(start, '/h5/topic/#/')
  }
  return address
}
