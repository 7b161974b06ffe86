import type { Component } from 'vue'
import type { FieldType } from '../../core/records'
import { lazyComponent } from '../../core/retry/lazyComponent'
import type { Composer } from './composer'
import ContentField from './fields/ContentField.vue'
import TitleField from './fields/TitleField.vue'
import { type FieldSlot, getFieldSlots } from './fieldViews'
import { isServiceTemplate } from './postTypes'

type Widgets = Partial<Record<FieldType, Component>>

/**
 * The component behind each kind of field. It gets the field's definition as the prop `field`,
 * which is missing until the services have named it, and exposes a `FieldView`. Attachments have
 * their place in the bar under the text.
 */
const widgets: Widgets = {
  TITLE_HASHTAG: TitleField,
  CONTENT: ContentField,
  VOTE: lazyComponent(() => import('./vote/ComposerVoteField.vue')),
  VALIDITY_PERIOD_CUSTOMIZED: lazyComponent(() => import('./vote/DurationField.vue')),
  VIDEO: lazyComponent(() => import('./video/ComposerVideoField.vue')),
  INTRODUCTION: lazyComponent(() => import('./video/IntroductionField.vue')),
}

const TextAreaField = lazyComponent(() => import('./template/TextAreaField.vue'))
const LineField = lazyComponent(() => import('./template/LineField.vue'))
const ChoiceField = lazyComponent(() => import('./template/ChoiceField.vue'))
const CityField = lazyComponent(() => import('./template/CityField.vue'))

/** Of service templates; their fields are always defined. */
const serviceWidgets: Widgets = {
  TITLE: TitleField,
  PICTURE: lazyComponent(() => import('./template/PictureField.vue')),
  CONTENT: TextAreaField,
  TEXTAREA: TextAreaField,
  TEXT: LineField,
  ITEM_DESCRIPTION: LineField,
  RADIO_BUTTON: ChoiceField,
  SINGLE_SELECT: ChoiceField,
  VALIDITY_PERIOD: ChoiceField,
  CITY: CityField,
  CITY_ADDRESS: CityField,
  PROMISE: lazyComponent(() => import('./template/PromiseField.vue')),
}

/** The fields of the post that can be edited, with the component of each. */
export function getShownFields(composer: Composer): (FieldSlot & { component: Component })[] {
  const known = isServiceTemplate(composer.currentTemplateId) ? serviceWidgets : widgets
  return getFieldSlots(composer).flatMap((slot) => {
    const component = known[slot.type]
    return component ? { ...slot, component } : []
  })
}

/** Fields that still load would be missing in the post. */
export const hasAllFields = (composer: Composer): boolean =>
  getShownFields(composer).every(({ key }) => composer.fieldViews.has(key))
