const firstPages: Record<string, string> = {
  admin: '#/adminhome',
  index: '#/hot',
  qelvorPeople: '#/hot',
}

/**
 * Opens the first page if the URL has no route. Also corrects links from older versions of the
 * community app: for storage boxes (collections of posts) they open `detail` instead of `index`.
 */
export function redirectWithoutRoute(packageName: string): void {
  const { hash } = window.location
  if (packageName === 'detail' && /^#\/list\?(.*&)?boxid=/.test(hash))
    window.location.replace(`../index/new.html${hash.replace('list', 'storebox')}`)
  if (/^(#\/?)?(\?.*)?$/.test(hash))
    window.location.replace(firstPages[packageName] ?? '../index/new.html#/hot')
}
