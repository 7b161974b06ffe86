import { ref } from 'vue'
import { host } from '#host'

const KEY = 'qz_app_search_record'

const textsIn = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : []

export function useSearchHistory() {
  const entries = ref<string[]>([])
  let queue: Promise<unknown> = Promise.resolve()

  /** Runs changes one after the other, so that none overwrites what another has just stored. */
  function runInOrder<T>(run: () => Promise<T>): Promise<T> {
    const result = queue.then(run)
    queue = result.catch(() => {})
    return result
  }

  const load = () =>
    runInOrder(async () => {
      const read = await host.getAppStorage(KEY)
      const stored = read.ok ? textsIn(read.value) : []
      if (stored.length) entries.value = stored
    })

  /** Edits the shown and the stored entries. Stored ones that can't be read are not overwritten. */
  function change(edit: (texts: string[]) => string[]): Promise<boolean> {
    entries.value = edit(entries.value)
    return runInOrder(async () => {
      const read = await host.getAppStorage(KEY)
      return read.ok && host.setAppStorage(KEY, edit(textsIn(read.value)))
    })
  }

  /** Deletes entries. They reappear if that fails, or the user would believe they are gone. */
  async function drop(edit: (texts: string[]) => string[]): Promise<void> {
    const before = entries.value
    if (!(await change(edit))) entries.value = before
  }

  const without = (text: string) => (texts: string[]) => texts.filter((entry) => entry !== text)

  return {
    entries,
    load,
    save: (text: string) => change((texts) => [text, ...without(text)(texts)]),
    remove: (text: string) => drop(without(text)),
    clear: () => drop(() => []),
  }
}
