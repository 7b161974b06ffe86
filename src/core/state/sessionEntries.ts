/**
 * Entries by name for this tab, which outlive the document: who looks at another app comes back to a
 * new one, where the phone was short of memory.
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
        // Nothing may be stored here: they live as long as the document.
      }
    },
  }
}
