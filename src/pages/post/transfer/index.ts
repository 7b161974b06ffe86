/*
 * Opens the transfer sheet for the current post, loading the sheet and the code that mounts it
 * only then.
 */
import { topic } from '../../../core/post'

export async function openTransferSheet(): Promise<void> {
  const post = topic.value
  if (!post) return
  const [{ default: component }, { mountComponent }] = await Promise.all([
    import('./TransferSheet.vue'),
    import('../../../components/overlays/mountComponent'),
  ])
  mountComponent({ component, props: { post } })
}
