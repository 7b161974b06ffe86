/*
 * Translates addresses of the community's web pages into routes, which name a package, a path and
 * a mini-program. `resolveLinkRoute` tries the English site first and then the table of link
 * kinds, where the order of the entries decides. The result is undefined if the address is no
 * known page, and `isServedHere` tells whether the current site can show a route that was found.
 */
import { PACKAGENAME, type PackageName } from '../env'
import { appendQuery, getHashQuery, getRoutePath, type Query } from '../page/url'
import { PROD_EN_ORIGIN } from '../settings'
import { getPackageAppId } from './appIds'
import { allRoutePaths } from './routePaths'

/** `honor` is a separate web application without a mini-program. `plus` belongs to the PC site. */
export type LinkPackage = PackageName | 'honor' | 'plus'

export interface LinkRoute {
  /** Id of the mini-program; empty if there is none. */
  zqId: string
  /**
   * Includes the query, such as "/index?uuid=7".
   */
  path: string
  packageName: LinkPackage
}

interface LinkKind {
  packageName: LinkPackage
  parts: string[]
  /**
   * If missing, the path is read from the address: `/h5/admin/#/thememng?a=1` keeps "/thememng".
   */
  path?: string
  /** Keys that say what the page shows. Without any of them, the query is useless and dropped. */
  needs?: string[]
  /**
   * Maps old keys of the query to the current ones.
   */
  renamed?: Record<string, string>
}

/**
 * Also used alone by `matchMaskLink`. Each part ends with a question mark, so `/h5/space/#/mask`
 * without a query is matched by the general `space` kind instead, which reads the same path from
 * the address.
 */
const maskLink: LinkKind = {
  packageName: 'space',
  parts: ['/h5/space/#/mask?', '/h5/space/new.html#/mask?', '/next/space/#/mask?'],
  path: '/mask',
  needs: ['maskId'],
}

/** The first match wins: put special kinds before general ones. */
const linkKinds: LinkKind[] = [
  {
    packageName: 'index',
    parts: ['/h5/index/#/hot', '/h5/index/new.html#/hot'],
    path: '/hot',
  },
  {
    packageName: 'index',
    parts: [
      '/h5/detail/#/list?boxid=',
      '/h5/index/#/storebox?boxid=',
      '/h5/index/new.html#/storebox?boxid=',
      '/next/index/#/list?boxid=',
    ],
    path: '/storebox',
    needs: ['boxid'],
  },
  {
    packageName: 'detail',
    parts: [
      '/h5/detail/#/index?uuid=',
      '/h5/detail/new.html#/index?uuid=',
      '/next/detail/#/index?uuid=',
    ],
    path: '/index',
    needs: ['uuid'],
  },
  {
    packageName: 'index',
    parts: [
      '/h5/index/#/topic?',
      '/h5/index/new.html#/topic?',
      '/h5/plus/#/topic?',
      '/next/plus/#/topic?',
      '/qzapi/user/v1/topics/redirect?',
    ],
    path: '/topic',
    needs: ['name', 'id'],
  },
  {
    packageName: 'index',
    parts: [
      '/h5/index/#/subject?',
      '/h5/index/new.html#/subject?',
      '/h5/topic/#/subject?',
      '/next/topic/#/subject?',
    ],
    path: '/subject',
  },
  {
    packageName: 'index',
    parts: [
      '/h5/index/#/group?',
      '/h5/index/new.html#/group?',
      '/next/index/#/group?',
      '/app/user/v1/group/redirect?',
    ],
    path: '/group',
    needs: ['id'],
    renamed: { groupId: 'id' },
  },
  {
    packageName: 'space',
    parts: ['/h5/space/#/user?', '/h5/space/new.html#/user?', '/next/space/#/user?'],
    path: '/user',
  },
  maskLink,
  {
    packageName: 'donation',
    parts: ['/h5/donation/#/', '/h5/donation/new.html#/', '/next/topic/#/mydonation'],
  },
  { packageName: 'admin', parts: ['/h5/admin/#/', '/h5/admin/new.html#/'] },
  { packageName: 'space', parts: ['/h5/space/#/', '/h5/space/new.html#/'] },
  { packageName: 'honor', parts: ['/honor-h5/#/', '/honor-user/#/'] },
  {
    packageName: 'index',
    parts: ['/next/plus/#/search', '/h5/index/new.html#/globalsearch'],
    path: '/globalsearch',
  },
]

/**
 * Looks for the parts anywhere in the address, so relative and complete links match alike.
 */
const includesAny = (address: string, parts: string[]): boolean =>
  parts.some((part) => address.includes(part))

const toRoute = (packageName: LinkPackage, path: string, query: Query): LinkRoute => ({
  zqId: packageName === 'honor' ? '' : getPackageAppId(packageName),
  path: appendQuery(path, query),
  packageName,
})

/** Rejects `//other.example` and `javascript:`, which would not open as routes of this site. */
const isRoutePath = (path: string): boolean => /^\/(?!\/)/.test(path)

function matchKind(kind: LinkKind, address: string): LinkRoute | undefined {
  if (!includesAny(address, kind.parts)) return undefined
  const path = kind.path ?? getRoutePath(address)
  if (!isRoutePath(path)) return undefined

  const query = getHashQuery(address)
  for (const old of Object.keys(kind.renamed ?? {})) {
    const name = kind.renamed![old]
    // A value under the current key wins: `groupId=7` becomes `id=7`, but `groupId=7&id=8` stays
    // as it is.
    if (!query[old] || query[name]) continue
    query[name] = query[old]
    delete query[old]
  }
  // One of the needed keys is enough, and an empty value counts as missing: `/storebox?boxid=`
  // becomes "/storebox".
  const complete = !kind.needs || kind.needs.some((key) => query[key])
  return toRoute(kind.packageName, path, complete ? query : {})
}

function matchEnglishLink(address: string): LinkRoute | undefined {
  const englishHost = PROD_EN_ORIGIN.split('//')[1]
  // Only the host is searched for `-en-`, as a query such as `name=zh-en-words` may contain it
  // too. Relative addresses give an empty host and therefore no match.
  const host = /^(?:https?:)?\/\/([^/?#]+)/.exec(address)?.[1] ?? ''
  if (host !== englishHost && !host.includes('-en-')) return undefined
  const path = getRoutePath(address)
  // An unknown path isn't final: `resolveLinkRoute` then tries the table.
  if (!allRoutePaths.includes(path)) return undefined
  return toRoute('qelvorPeople', path, getHashQuery(address))
}

export const matchMaskLink = (address: string) => matchKind(maskLink, address)

export function resolveLinkRoute(address: string): LinkRoute | undefined {
  const english = matchEnglishLink(address)
  if (english) return english
  // Only the first kind that fits is tried. If `matchKind` rejects its path, no later kind gets a
  // chance.
  const kind = linkKinds.find(({ parts }) => includesAny(address, parts))
  return kind && matchKind(kind, address)
}

/** False for pages of other sites: `honor`, and the community's site in the other language. */
export function isServedHere({ packageName }: LinkRoute, address: string): boolean {
  if (packageName === 'honor') return false
  const isEnglish = packageName === 'qelvorPeople'
  if (PACKAGENAME !== 'qelvorPeople') return !isEnglish
  // A relative link gets the host of this window and so counts as served here, even if its route
  // names a Chinese package.
  return isEnglish || new URL(address, window.location.href).host === window.location.host
}
