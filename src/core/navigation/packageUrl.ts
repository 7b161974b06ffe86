/*
 * Builds the address of a page from its route, query and package. The query joins the route first,
 * and the result then goes behind the `#` of the package's HTML file.
 */
import { H5_PATH, isPexa, type PackageName } from '../env'
import { appendQuery } from '../page/url'
import { appInfo } from '../state/app'

const entryFiles: Partial<Record<string, string>> = {
  detail: '/detail/new.html',
  index: '/index/new.html',
  space: '/space/new.html',
  admin: '/admin/new.html',
  donation: '/donation/new.html',
  qelvorPeople: '/index/',
}

export interface PackageRoute {
  path?: string
  query?: Record<string, unknown>
  packageName?: PackageName | 'honor' | 'plus'
  /** Build a complete web URL even in a mini-program, which otherwise gets only the route. */
  isOnLine?: boolean
}

export function buildPackageUrl({
  path = '/',
  query = {},
  packageName,
  isOnLine = false,
}: PackageRoute): string {
  const route = appendQuery(path, query)
  const file = entryFiles[packageName ?? '']
  // Web URLs, mini-program routes and packages without an entry file, including a missing name,
  // stop here with only the query added.
  if (!route.startsWith('/') || !file || (isPexa && !isOnLine)) return route
  return `${appInfo.baseUrl}${H5_PATH}${file}#${route}`
}
