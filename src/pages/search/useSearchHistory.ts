import { ref } from 'vue'
import { host } from '#host'

const KEY = 'qz_app_search_record'

const textsIn = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : []

/** The keywords of earlier searches, the latest first. */
export function useSearchHistory() {
  const entries = ref<string[]>([])
  let work: Promise<unknown> = Promise.resolve()

  /** One after the other, so that none writes over what another has just stored. */
  function inTurn<T>(run: () => Promise<T>): Promise<T> {
    const result = work.then(run)
    work = result.catch(() => {})
    return result
  }

  const load = () =>
    inTurn(async () => {
      const read = await host.getAppStorage(KEY)
      const stored = read.ok ? textsIn(read.value) : []
      if (stored.length) entries.value = stored
    })

  /** Works on what is stored, never on what is shown: a record that can't be read stays as it is. */
  function change(edit: (texts: string[]) => string[]): Promise<boolean> {
    entries.value = edit(entries.value)
    return inTurn(async () => {
      const read = await host.getAppStorage(KEY)
      return read.ok && host.setAppStorage(KEY, edit(textsIn(read.value)))
    })
  }

  /** What could not be deleted comes back, or the reader would believe it gone. */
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
