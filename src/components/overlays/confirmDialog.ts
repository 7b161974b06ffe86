import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { latestOnly } from '../../core/state/latestOnly'
import type { ConfirmOptions } from './confirmOptions'

export type { ConfirmOptions } from './confirmOptions'

export const moderatorStyle = {
  className: 'moderator-dialog',
  confirmButtonColor: 'var(--admin-accent-color)',
} satisfies ConfirmOptions

/** Two quick taps must not open two dialogs while the dialog's files are loading. */
const questions = latestOnly()

/** Call this before a check that must still hold when the dialog opens. */
export const loadConfirmDialog = () =>
  withLoadingSign(Promise.all([import('./ConfirmDialog.vue'), import('./mountComponent')]))

/**
 * Resolves with true if the user agrees, and with false after the back key. After a tap on "cancel"
 * it resolves only if `resolveOnCancel` is set. Otherwise the code after the call never runs.
 *
 * The dialog's files load with the first question. If the user leaves the page or triggers another
 * question meanwhile, this resolves with false without asking.
 */
export async function confirmDialog(
  options: ConfirmOptions,
  resolveOnCancel = false,
): Promise<boolean> {
  const isLatest = questions.start()
  // Not `samePageCheck`: an overlay that opened meanwhile must not prevent the question.
  const { href } = window.location
  const [{ default: component }, { mountComponent }] = await loadConfirmDialog()
  if (!isLatest() || window.location.href !== href) return false
  return new Promise((resolve) => {
    const answer = (agreed: boolean, byBackKey = false) => {
      if (agreed || resolveOnCancel || byBackKey) resolve(agreed)
    }
    mountComponent({ component, props: { options, answer } })
  })
}
