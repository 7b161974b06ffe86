import type { Component } from 'vue'
import type { FieldType } from '../../core/records'
import ContentField from './fields/ContentField.vue'
import TitleField from './fields/TitleField.vue'

/**
 * The component behind each kind of field. It gets the field's definition as the prop `field`,
 * which is missing until the services have named it, and exposes a `FieldView`. Attachments have
 * their place in the bar under the text.
 */
export const widgets: Partial<Record<FieldType, Component>> = {
  TITLE_HASHTAG: TitleField,
  TITLE: TitleField,
  CONTENT: ContentField,
}

/** Where a service template uses something else for the same kind of field. */
export const serviceWidgets: typeof widgets = { ...widgets }
