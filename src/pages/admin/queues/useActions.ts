import { onScopeDispose, ref, useTemplateRef } from 'vue'
import type EmbeddedDialog from '../../../components/overlays/EmbeddedDialog.vue'
import type { Action, Ask, Selection } from './types'

/** One action at a time; it asks in the page's `<EmbeddedDialog ref="dialog" />`. */
export function useActions() {
  const dialog = useTemplateRef<InstanceType<typeof EmbeddedDialog>>('dialog')
  const isBusy = ref(false)
  let isGone = false
  onScopeDispose(() => {
    isGone = true
  })

  const ask: Ask = (question) =>
    new Promise((resolve) => {
      if (!dialog.value) return resolve(false)
      const onConfirm = () => resolve(true)
      const onCancel = () => resolve(false)
      dialog.value.show(10000, null, { isBlue: true, ...question, onConfirm, onCancel })
    })

  /** Resolves as the action does. */
  async function act(
    run: Action['run'] | undefined,
    what: Pick<Selection, 'ids' | 'viewStatus'>,
    isLeft = () => false,
  ): ReturnType<Action['run']> {
    if (!run || !what.ids.length || isBusy.value) return undefined
    isBusy.value = true
    try {
      return await run({ ...what, ask, isLeft: () => isGone || isLeft() })
    } finally {
      isBusy.value = false
    }
  }

  return { isBusy, act }
}
