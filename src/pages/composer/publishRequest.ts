/*
 * Turns the state of the composer into the body of a publish request. Field values are collected
 * when the request is built, blank texts are dropped, and the scope of the post decides which of
 * two shapes comes out.
 */
import type {
  Flag,
  PublishCirclePost,
  PublishField,
  PublishPost,
  PublishSectionPost,
} from '../../core/records'
import { getClientType } from '../../core/user/clientType'
import type { Composer, OptionKey } from './composer'
import { getTemplateFieldValues } from './fieldViews'
import type { FieldEntry } from './types'

/**
 * Objects and missing values don't count as blank.
 */
const isBlank = ({ fieldValue }: FieldEntry): boolean =>
  typeof fieldValue === 'string' && !fieldValue.trim()

/**
 * The name's id is filled in before blank fields are dropped, so a MASK field that was blank until
 * then is still sent.
 */
function getSentFields(composer: Composer): PublishField[] {
  const { maskId } = composer.postMask
  // Cast: field values can be objects in drafts, but are text in posts that are published.
  return getTemplateFieldValues(composer)
    .map((entry) => (entry.fieldType === 'MASK' ? { ...entry, fieldValue: maskId } : entry))
    .filter((entry) => !isBlank(entry)) as PublishField[]
}

export function buildPublishRequest(composer: Composer): PublishSectionPost | PublishCirclePost {
  const { currentSection, currentCategory, groupInfoData, groupSectInfoData } = composer
  const isCircle = composer.postScope === 'group'
  const flag = (wanted: OptionKey): Flag =>
    composer.postOptionFlags.some(({ key, isOn }) => key === wanted && isOn) ? 1 : 0
  const common: PublishPost = {
    templateId: composer.currentTemplate.templateId ?? '',
    sectionId: (isCircle && groupSectInfoData.id) || currentSection.id || '',
    maskId: composer.postMask.maskId ?? '',
    isHide: flag('guestVisible'),
    isForbidComment: flag('allowForbidComment'),
    isInvisible: flag('allowSetInvisible'),
    timeZone: new Date().getTimezoneOffset(),
    fields: getSentFields(composer),
    clientType: getClientType(),
  }
  const categoryId = currentCategory?.id ?? ''
  // `publishPost` picks the endpoint by whether the key `groupId` exists, so a group post has it
  // even if the id is missing.
  return isCircle
    ? { groupId: groupInfoData.groupId ?? '', groupCategoryId: categoryId, ...common }
    : { resourceId: categoryId, resourceType: 'TAG', ...common }
}
