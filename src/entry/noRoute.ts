/** Where a package begins that has a first page of its own. */
const firstPages: Record<string, string> = {
  admin: '#/adminhome',
  index: '#/hot',
  qelvorPeople: '#/hot',
}

/**
 * Without a route, visitors come to the rankings. The older app's links to storage boxes name this
 * package, whose current pages have none.
 */
export function leaveUnknownAddress(packageName: string): void {
  const { hash } = window.location
  if (packageName === 'detail' && /^#\/list\?(.*&)?boxid=/.test(hash))
    window.location.replace(`../index/new.html${hash.replace('list', 'storebox')}`)
  if (/^(#\/?)?(\?.*)?$/.test(hash))
    window.location.replace(firstPages[packageName] ?? '../index/new.html#/hot')
}
