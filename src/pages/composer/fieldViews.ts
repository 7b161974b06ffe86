/*
 * Lists the fields of the composer's current template and puts questions to the views registered
 * for them. Slots give each field a key, `composer.fieldViews` maps that key to a view, and the
 * checks, values, back handling and draft functions all go through `getFieldViews`. A view
 * therefore takes part only while it is registered under the key of its slot, and results follow
 * the order of the slots.
 */
import type { FieldType, Id, TemplateField } from '../../core/records'
import type { Composer } from './composer'
import { findPostType, PostTemplateId } from './postTypes'
import type { CheckMessages, DraftImage, FieldEntry, FieldView } from './types'

/** Place of a field in the form. `field` is missing until the configuration has loaded. */
export interface FieldSlot {
  key: string
  type: FieldType
  field?: TemplateField
}

export const findTemplateField = (
  { postTypeMap }: Composer,
  templateId: string,
  fieldType: FieldType,
): TemplateField | undefined =>
  postTypeMap[templateId]?.fields.find((field) => field.fieldType === fieldType)

export function getFieldSlots(composer: Composer): FieldSlot[] {
  const { currentTemplateId: id, currentTemplate } = composer
  if (id === PostTemplateId.SERVICE_POST) return []
  const { fields } = findPostType(id) ?? {}
  if (fields) {
    // The key is the bare type, so it stays the same when the configuration arrives and `field`
    // gets its value.
    return fields.map((type) => ({ key: type, type, field: findTemplateField(composer, id, type) }))
  }
  return (currentTemplate.fields ?? []).map((field) => ({
    key: `${id}-${field.fieldId}`,
    type: field.fieldType,
    field,
  }))
}

export const getFieldViews = (composer: Composer): FieldView[] =>
  getFieldSlots(composer)
    .map(({ key }) => composer.fieldViews.get(key))
    .filter((view) => view !== undefined)

/** Runs all checks, even after one has failed, because each can add a message. */
export function checkFields(composer: Composer, messages: CheckMessages): boolean {
  const views = getFieldViews(composer)
  // The length test is needed because `every` returns true for an empty list. A view without
  // `check` counts as passed.
  return views.length > 0 && views.map((view) => view.check?.(messages) ?? true).every(Boolean)
}

export const getTemplateFieldValues = (composer: Composer, isDraft = false): FieldEntry[] =>
  getFieldViews(composer).flatMap((view) => view.getFieldValue(isDraft))

export const templatePageBack = (composer: Composer): boolean =>
  getFieldViews(composer).some((view) => view.pageBack?.())

export const templateHasDraftContent = (composer: Composer): boolean =>
  getFieldViews(composer).some((view) => view.isSaveDraft?.())

/**
 * If several fields have a picture or video, the last one in slot order wins.
 */
export const getTemplateDraftImage = (composer: Composer): DraftImage =>
  getFieldViews(composer)
    .map((view) => view.getDraftImg?.() ?? {})
    .filter(({ imagePath, isVideo }) => imagePath || isVideo)
    .pop() ?? {}

export function findDraftField(
  { draftsData }: Composer,
  field: { fieldId?: Id; fieldType?: FieldType } | undefined,
): FieldEntry | undefined {
  // Two known but different ids never match by type: an entry with id 5 is not used for a field
  // with id 7, even if both are TEXT.
  const entries = draftsData?.fields ?? []
  return (
    entries.find(({ fieldId }) => fieldId !== undefined && fieldId === field?.fieldId) ??
    // Field ids are unknown until the configuration has loaded. If the draft or `field` lacks
    // one, compare the types.
    entries.find(
      ({ fieldId, fieldType }) => !(fieldId && field?.fieldId) && fieldType === field?.fieldType,
    )
  )
}
