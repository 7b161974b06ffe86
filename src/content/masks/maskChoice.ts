import { computed, ref, watch } from 'vue'
import type { Id, Mask } from '../../core/records'
import { ownEntries, userId } from '../../core/user/ownEntries'
import { text } from '../../locales'

/** Milliseconds that users need to notice that the name on screen has changed. */
export const REACTION_TIME = 500

const chosen = ownEntries<Id>('chosen-masks')

/**
 * Stores under which of their names (masks) the user writes. `about` returns what the choice is
 * for, such as "post 1001".
 */
export function createMaskChoice(about: () => string) {
  const masks = ref<Mask[]>([])
  const defaultId = ref<Id>('')
  const find = (id: Id) => masks.value.find(({ maskId }) => String(maskId) === String(id))

  const wantedId = computed(() => chosen.get(about()) ?? defaultId.value)
  /** Empty until the server has returned the chosen mask. Nothing can be sent until then. */
  const maskId = computed(() => find(wantedId.value)?.maskId ?? '')

  /** When the user last tapped "send" while no name was shown. Quick further taps are refused too. */
  let refusedAt = Number.NEGATIVE_INFINITY

  function reset(): void {
    masks.value = []
    defaultId.value = ''
  }
  watch(userId, (_, earlier) => earlier && reset())

  return {
    masks,
    defaultId,
    wantedId,
    maskId,
    choose: (id: Id): void => chosen.set(about(), id),
    /** Call this when the user taps "send". Returns why the text can't be sent, or ''. */
    findNameError(): string {
      const now = performance.now()
      if (!maskId.value) refusedAt = now
      if (now - refusedAt >= REACTION_TIME) return ''
      // If a name has only just appeared, there is nothing to choose: the next tap sends the text.
      const mustChoose = masks.value.length && !maskId.value
      return text(mustChoose ? 'detail.chooseNickname' : 'detail.sendFail')
    },
    /**
     * Sets the masks to choose from. The selected one stays even if the server no longer offers it:
     * otherwise a text could be sent under another name unnoticed.
     */
    offer(offered: Mask[], standard: Id = ''): void {
      const shown = find(wantedId.value)
      const isOffered = offered.some(({ maskId }) => maskId === shown?.maskId)
      masks.value = shown && !isOffered ? [...offered, shown] : offered
      defaultId.value ||= standard
    },
    reset,
  }
}
