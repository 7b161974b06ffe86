import type { ConfirmOptions } from './confirmOptions'

export type { ConfirmOptions } from './confirmOptions'

export const moderatorStyle = {
  className: 'moderator-dialog',
  confirmButtonColor: 'var(--admin-accent-color)',
} satisfies ConfirmOptions

/**
 * Resolves with true if the user agrees, and with false after the back key. After a tap on "cancel"
 * it resolves only if `resolveOnCancel` is set. Otherwise the code after the call never runs.
 */
export async function confirmDialog(
  options: ConfirmOptions,
  resolveOnCancel = false,
): Promise<boolean> {
  const [{ default: component }, { mountComponent }] = await Promise.all([
    import('./ConfirmDialog.vue'),
    import('./mountComponent'),
  ])
  return new Promise((resolve) => {
    const answer = (agreed: boolean, byBackKey = false) => {
      if (agreed || resolveOnCancel || byBackKey) resolve(agreed)
    }
    mountComponent({ component, props: { options, answer } })
  })
}
