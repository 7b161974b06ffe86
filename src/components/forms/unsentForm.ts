import { getCurrentScope, watch } from 'vue'
import { useRoute } from 'vue-router'
import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../../core/host/localStorage'
import { usePageLoading } from '../../core/page/pageLoading'
import { isUserKnown } from '../../core/state/session'
import { sessionEntries } from '../../core/state/sessionEntries'
import { userAllInfo } from '../../core/user/user'
import { waitForUser } from '../../core/user/whenUserKnown'

const KEY = 'unsentForm'

interface SavedForm {
  /** Identifies the page and the items that the form is about. */
  about?: string
  /** Missing for guests. Any user gets such a form back: the guest may have signed in since. */
  userId?: unknown
  fields?: object
}
/** A copy for this tab, since other tabs overwrite the form in the local storage. */
const formOfTab = sessionEntries<SavedForm>(KEY)

function readSaved(about: string): SavedForm[] {
  const read = getLocalStorage(KEY)
  const last = read.ok ? (read.value as SavedForm | null) : null
  const forms = [new Map(formOfTab.read()).get(KEY), last]
  return forms.filter((form): form is SavedForm => form?.about === about)
}

const isOwn = ({ userId }: SavedForm) => !userId || userId === userAllInfo.value.userId

/**
 * Saves the fields `names` of a form, since the back key may close the whole page, and restores
 * them when the same user opens the form again. Only the form edited last is saved.
 * `items`: what the form is about if the URL does not say it, such as the ids of reported posts.
 * Must resolve after the form has its initial values, or these would overwrite the restored ones.
 * The returned promise resolves once any saved fields are restored.
 */
export async function keepUnsentForm<T extends object>(
  form: T,
  names: (keyof T)[],
  items?: Promise<unknown>,
): Promise<void> {
  const { path, query } = useRoute()
  const scope = getCurrentScope()
  const coverUntil = usePageLoading()
  const getFields = () => Object.fromEntries(names.map((name) => [name, form[name]]))

  // `backId` is different each time that the page is opened.
  const about = JSON.stringify({ path, ...query, backId: undefined, items: await items })
  const found = readSaved(about)
  // The saved form may belong to someone else. Until that is known, users must not type into the
  // empty form, because that would replace the saved one.
  if (found.length && !isUserKnown() && scope?.active) await coverUntil(waitForUser())

  let isChanged = false
  function save(): void {
    const saved: SavedForm = { about, userId: userAllInfo.value.userId, fields: getFields() }
    setLocalStorage(KEY, saved)
    formOfTab.write([[KEY, saved]])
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
          // The user has already edited the form: keep that input instead of the saved one.
          if (isChanged) save()
          else Object.assign(form, found.find(isOwn)?.fields)
          resolve()
        },
        { immediate: true },
      )
    }),
  )
}

export function clearSavedForm(): void {
  removeLocalStorage(KEY)
  formOfTab.write([])
}
