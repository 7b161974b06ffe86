import { getCurrentScope, watch } from 'vue'
import { useRoute } from 'vue-router'
import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../../core/host/localStorage'
import { isUserKnown } from '../../core/state/session'
import { sessionEntries } from '../../core/state/sessionEntries'
import { userAllInfo } from '../../core/user/user'

const KEY = 'unsentForm'

interface Kept {
  about?: string
  /** Missing if a guest has filled in the form, who may have signed in to send it. */
  userId?: unknown
  fields?: object
}
/** Other tabs overwrite the form in the local storage; after a reload this tab still needs its own. */
const formOfTab = sessionEntries<Kept>(KEY)

function findKept(about: string): Kept | null | undefined {
  const read = getLocalStorage(KEY)
  const last = read.ok ? (read.value as Kept | null) : null
  return [new Map(formOfTab.read()).get(KEY), last].find(
    (kept) => kept?.about === about && (!kept.userId || kept.userId === userAllInfo.value.userId),
  )
}

/**
 * What was chosen or typed lives until the service has taken it; hosts end a page with its back key.
 * The last form is kept, for the page that asks about the same thing again, and for the same user.
 * `items` resolves once the form has its first values, with what the address doesn't tell of the thing.
 * The result resolves when the kept values are back: not before the service has said who the user is.
 */
export async function keepUnsent<T extends object>(
  form: T,
  names: (keyof T)[],
  items?: Promise<unknown>,
): Promise<void> {
  const { path, query } = useRoute()
  const scope = getCurrentScope()
  const getFields = () => Object.fromEntries(names.map((name) => [name, form[name]]))

  // Each opening has a number of its own.
  const about = JSON.stringify({ path, ...query, backId: undefined, items: await items })
  let isChanged = false
  function save(): void {
    const kept: Kept = { about, userId: userAllInfo.value.userId, fields: getFields() }
    setLocalStorage(KEY, kept)
    formOfTab.write([[KEY, kept]])
  }

  await new Promise<void>((resolve) =>
    scope?.run(() => {
      watch(getFields, () => {
        isChanged = true
        save()
      })
      watch(
        isUserKnown,
        (isKnown) => {
          if (!isKnown) return
          // What was typed meanwhile is newer.
          if (isChanged) save()
          else Object.assign(form, findKept(about)?.fields)
          resolve()
        },
        { immediate: true },
      )
    }),
  )
}

export function forgetSent(): void {
  removeLocalStorage(KEY)
  formOfTab.write([])
}
