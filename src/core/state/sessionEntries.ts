/** Entries for this tab. They are kept if the phone discards the page and loads it again. */
export function sessionEntries<T>(key: string) {
  return {
    read(): [string, T][] {
      try {
        return JSON.parse(window.sessionStorage.getItem(key) ?? '[]')
      } catch {
        return []
      }
    },
    /** Returns false if the storage is blocked or full. A full one keeps the previous entries. */
    write(entries: [string, T][]): boolean {
      try {
        window.sessionStorage.setItem(key, JSON.stringify(entries))
        return true
      } catch {
        return false
      }
    },
  }
}
