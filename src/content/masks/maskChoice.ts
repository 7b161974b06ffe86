import { computed, ref, watch } from 'vue'
import type { Id, Mask } from '../../core/records'
import { ownEntries, userId } from '../../core/user/ownEntries'

const chosen = ownEntries<Id>('chosen-masks')

/**
 * The name that a text is sent under: the one that the writer has chosen, else the default.
 * `about` says for what the choice counts.
 */
export function createMaskChoice(about: () => string) {
  const masks = ref<Mask[]>([])
  const defaultId = ref<Id>('')
  const find = (id: Id) => masks.value.find(({ maskId }) => String(maskId) === String(id))

  const wantedId = computed(() => chosen.get(about()) ?? defaultId.value)
  /** Empty while no name can be shown: nothing may be sent then. */
  const maskId = computed(() => find(wantedId.value)?.maskId ?? '')

  function reset(): void {
    masks.value = []
    defaultId.value = ''
  }
  // Another user has signed in, in another tab for example.
  watch(userId, (_, earlier) => earlier && reset())

  return {
    masks,
    defaultId,
    wantedId,
    maskId,
    choose: (id: Id): void => chosen.set(about(), id),
    /** Takes a new list. The name on screen stays, even where the list lacks it. */
    offer(offered: Mask[], standard: Id = ''): void {
      const shown = find(wantedId.value)
      const isOffered = offered.some(({ maskId }) => maskId === shown?.maskId)
      masks.value = shown && !isOffered ? [...offered, shown] : offered
      defaultId.value ||= standard
    },
    reset,
  }
}
