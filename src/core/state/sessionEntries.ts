/**
 * Stores entries by name for this tab. They survive a reload, for example after the phone has discarded
 * the page while the user was in another app.
 */
export function sessionEntries<T>(key: string) {
  return {
    read(): [string, T][] {
      try {
        return JSON.parse(window.sessionStorage.getItem(key) ?? '[]')
      } catch {
        return []
      }
    },
    write(entries: [string, T][]): void {
      try {
        window.sessionStorage.setItem(key, JSON.stringify(entries))
      } catch {
        // Storage is full or blocked: the entries last until the next reload.
      }
    },
  }
}
