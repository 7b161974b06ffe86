import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { currentMask } from '../../core/user/user'
import { askForMasks, hasSectionMasks } from './choices'
import type { Composer } from './composer'
import { isServiceTemplate } from './postTypes'

/** Milliseconds that a finger needs to stop when the name changes below it. */
const REACTION_TIME = 500

/**
 * A post only goes out under the mask that its writer saw when tapping. Service posts show none:
 * they take the default, else the user's current one.
 */
export async function isMaskSeen(composer: Composer): Promise<boolean> {
  const isNew = performance.now() - composer.maskReplacedAt < REACTION_TIME
  const seen = isNew ? {} : composer.postMask
  if (!hasSectionMasks(composer)) await withLoadingSign(askForMasks(composer))
  const isService = isServiceTemplate(composer.currentTemplateId)
  if (isService && !composer.postMask.maskId) {
    const { maskId, maskName } = currentMask.value
    composer.postMask = { maskId, maskName }
  }
  const { maskId, maskName } = composer.postMask
  if (maskId && (isService || (seen.maskName && seen.maskId === maskId))) return true

  const hint = hasSectionMasks(composer) ? '请选择昵称' : '发表失败'
  showOperationError({ status: '', message: maskName ? '请确认昵称后再发表' : hint })
  return false
}
