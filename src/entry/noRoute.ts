const firstPages: Record<string, string> = {
  admin: '#/adminhome',
  index: '#/hot',
  qelvorPeople: '#/hot',
}

/** The older app's links to storage boxes name the package `detail`, but the page is in `index`. */
export function redirectWithoutRoute(packageName: string): void {
  const { hash } = window.location
  if (packageName === 'detail' && /^#\/list\?(.*&)?boxid=/.test(hash))
    window.location.replace(`../index/new.html${hash.replace('list', 'storebox')}`)
  if (/^(#\/?)?(\?.*)?$/.test(hash))
    window.location.replace(firstPages[packageName] ?? '../index/new.html#/hot')
}
