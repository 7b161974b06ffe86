import { REACTION_TIME } from '../../content/masks/maskChoice'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { currentMask } from '../../core/user/user'
import { hasSectionMasks, requestMasks } from './choices'
import type { Composer } from './composer'
import { isServiceTemplate } from './postTypes'

/**
 * Returns whether the user has seen the name (mask) under which the post will appear. For service
 * posts, such as small ads, any name is enough, because users can't choose one.
 */
export async function hasSeenAuthorName(composer: Composer): Promise<boolean> {
  // A tap this soon after the name on screen changed was meant for the old name.
  const isNew = performance.now() - composer.maskReplacedAt < REACTION_TIME
  const seen = isNew ? {} : composer.postMask
  if (!hasSectionMasks(composer)) await withLoadingSign(requestMasks(composer))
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
