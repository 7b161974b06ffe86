/*
 * Runs a moderator's action on the selected items and hands it the means to ask questions and to
 * notice that the page was left. `isBusy` is cleared even if the action throws, so the next one
 * can start.
 */
import { onScopeDispose, ref, useTemplateRef } from 'vue'
import type EmbeddedDialog from '../../../components/overlays/EmbeddedDialog.vue'
import type { Action, Ask, Selection } from './types'

/** Runs one action at a time. The page must contain an `<EmbeddedDialog ref="dialog" />`. */
export function useActions() {
  const dialog = useTemplateRef<InstanceType<typeof EmbeddedDialog>>('dialog')
  const isBusy = ref(false)
  let isUnmounted = false
  onScopeDispose(() => {
    isUnmounted = true
  })

  const ask: Ask = (question) =>
    new Promise((resolve) => {
      if (!dialog.value) return resolve(false)
      const onConfirm = () => resolve(true)
      const onCancel = () => resolve(false)
      // The callbacks come last, so a question can't replace them and leave the promise
      // unanswered.
      dialog.value.show(10000, null, { isBlue: true, ...question, onConfirm, onCancel })
    })

  async function act(
    run: Action['run'] | undefined,
    selection: Pick<Selection, 'ids' | 'viewStatus'>,
    isLeft = () => false,
  ): ReturnType<Action['run']> {
    // Undefined also tells the caller that nothing was handled and no reload is needed.
    if (!run || !selection.ids.length || isBusy.value) return undefined
    isBusy.value = true
    try {
      return await run({ ...selection, ask, isLeft: () => isUnmounted || isLeft() })
    } finally {
      isBusy.value = false
    }
  }

  return { isBusy, act }
}
