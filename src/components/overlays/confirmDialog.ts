import type { ConfirmOptions } from './confirmOptions'

export type { ConfirmOptions } from './confirmOptions'

/** What moderators decide looks different from what readers are asked. */
export const moderatorStyle = {
  className: 'moderator-dialog',
  confirmButtonColor: 'var(--admin-accent-color)',
} satisfies ConfirmOptions

/**
 * Resolves with true once the user agrees. A refusal resolves only when the caller wants to know:
 * all others simply go no further.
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
