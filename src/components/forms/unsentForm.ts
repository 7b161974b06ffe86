import { watch } from 'vue'
import { useRoute } from 'vue-router'
import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../../core/host/localStorage'

const KEY = 'unsentForm'

/**
 * What was chosen or typed lives until the service has taken it; hosts end a page with its back key.
 * The last form is kept, for the page that asks about the same thing again.
 */
export function keepUnsent<T extends object>(form: T, names: (keyof T)[]): void {
  const { path, query } = useRoute()
  // Each opening has a number of its own.
  const about = JSON.stringify({ path, ...query, backId: undefined })

  const read = getLocalStorage(KEY)
  const kept = ((read.ok && read.value) || {}) as { about?: string; fields?: Partial<T> }
  if (kept.about === about) Object.assign(form, kept.fields)

  watch(
    () => Object.fromEntries(names.map((name) => [name, form[name]])),
    (fields) => setLocalStorage(KEY, { about, fields }),
  )
}

export const forgetSent = () => removeLocalStorage(KEY)
