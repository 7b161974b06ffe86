/** Where a package begins that has a first page of its own. */
const firstPages: Record<string, string> = {
  admin: '#/adminhome',
  index: '#/hot',
  qelvorPeople: '#/hot',
}

/** A browser's visitor who knows only the folder's address comes to the rankings. */
export function leaveEmptyAddress(packageName: string): void {
  const { hash } = window.location
  if (/^(#\/?)?(\?.*)?$/.test(hash))
    window.location.replace(firstPages[packageName] ?? '../index/new.html#/hot')
}
