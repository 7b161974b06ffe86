import type { FieldType, Id, TemplateField } from '../../core/records'
import type { Composer } from './composer'
import { findPostType, PostTemplateId } from './postTypes'
import type { CheckMessages, DraftImage, FieldEntry, FieldView } from './types'

/** A place for a field. Its definition is missing until the services have named it. */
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

/** The fields of the current kind of post, in order; none while it is open which service it is. */
export function getFieldSlots(composer: Composer): FieldSlot[] {
  const { currentTemplateId: id, currentTemplate } = composer
  if (id === PostTemplateId.SERVICE_POST) return []
  const { fields } = findPostType(id) ?? {}
  if (fields) {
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

/** All are asked, since each may have something to say. */
export function checkFields(composer: Composer, messages: CheckMessages): boolean {
  const views = getFieldViews(composer)
  return views.length > 0 && views.map((view) => view.check?.(messages) ?? true).every(Boolean)
}

export const getTemplateFieldValues = (composer: Composer, isDraft = false): FieldEntry[] =>
  getFieldViews(composer).flatMap((view) => view.getFieldValue(isDraft))

export const templatePageBack = (composer: Composer): boolean =>
  getFieldViews(composer).some((view) => view.pageBack?.())

export const templateHasDraftContent = (composer: Composer): boolean =>
  getFieldViews(composer).some((view) => view.isSaveDraft?.())

export const getTemplateDraftImage = (composer: Composer): DraftImage =>
  getFieldViews(composer)
    .map((view) => view.getDraftImg?.() ?? {})
    .filter(({ imagePath, isVideo }) => imagePath || isVideo)
    .pop() ?? {}

/** What the reopened draft holds for a field. */
export function findDraftField(
  { draftsData }: Composer,
  field: { fieldId?: Id; fieldType?: FieldType } | undefined,
): FieldEntry | undefined {
  const entries = draftsData?.fields ?? []
  return (
    entries.find(({ fieldId }) => fieldId !== undefined && fieldId === field?.fieldId) ??
    // Kept or shown before the services have named the field.
    entries.find(
      ({ fieldId, fieldType }) => !(fieldId && field?.fieldId) && fieldType === field?.fieldType,
    )
  )
}
