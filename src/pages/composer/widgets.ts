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
 * These components are shown before the post's template has loaded, and get no `field` until then.
 * The component for `ATTACHMENT` is in the toolbar, not in this list.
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

/**
 * For service templates, such as small ads. These components always get a `field`: only the loaded
 * template tells which fields exist.
 */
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

export function getShownFields(composer: Composer): (FieldSlot & { component: Component })[] {
  const known = isServiceTemplate(composer.currentTemplateId) ? serviceWidgets : widgets
  return getFieldSlots(composer).flatMap((slot) => {
    const component = known[slot.type]
    return component ? { ...slot, component } : []
  })
}

/** False while components are loading, because the post would lack their fields. */
export const hasAllFields = (composer: Composer): boolean =>
  getShownFields(composer).every(({ key }) => composer.fieldViews.has(key))
