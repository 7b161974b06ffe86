const firstPages: Record<string, string> = {
  admin: '#/adminhome',
  index: '#/hot',
  qelvorPeople: '#/hot',
}

/**
 * Opens the first page, or the rankings, if the URL has no route. Links of the older app to storage
 * boxes name the package `detail`, but the page is now in `index`.
 */
export function redirectWithoutRoute(packageName: string): void {
  const { hash } = window.location
  if (packageName === 'detail' && /^#\/list\?(.*&)?boxid=/.test(hash))
    window.location.replace(`../index/new.html${hash.replace('list', 'storebox')}`)
  if (/^(#\/?)?(\?.*)?$/.test(hash))
    window.location.replace(firstPages[packageName] ?? '../index/new.html#/hot')
}
