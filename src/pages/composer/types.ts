import type { FieldOption, FieldType, Id } from '../../core/records'

/** `fieldValue` is text for publishing, but can have any type in a draft. */
export interface FieldEntry {
  fieldId: Id | undefined
  fieldType: FieldType
  fieldValue?: unknown
  options?: FieldOption[]
}

/** Messages that prevent publishing. `toast_2` is shown only if `toast` is empty. */
export interface CheckMessages {
  toast: string
  toast_2: string
}

export interface DraftImage {
  imagePath?: string
  isVideo?: 0 | 1
}

/** Functions that a field's component provides to the composer through `defineExpose`. */
export interface FieldView {
  /** Returns whether the field is complete. Runs in a `computed`: it may change only `messages`. */
  check?(messages: CheckMessages): boolean
  /** Marks missing input after the user has tapped "next". */
  checkError?(): void
  getFieldValue(isDraft: boolean): FieldEntry | FieldEntry[]
  /** Returns whether the content is worth saving as a draft. */
  isSaveDraft?(): boolean
  /** Closes the field's open sheet. Returns whether one was open. */
  pageBack?(): boolean
  getDraftImg?(): DraftImage
}

export interface Draft {
  uuid: string
  maskId: Id
  postScope: 'section' | 'group' | ''
  /** Id of the post's template. */
  postType: string
  /** Id of the section, or of the group if `postScope` is "group". */
  postSectionId: Id
  /** JSON text with the chosen settings and the draft's version, see `DraftInfo`. */
  postInfoData: string
  /** JSON text with a list of `FieldEntry`. */
  fields: string
  title: string
  imagePath: string
  isVideo: 0 | 1
}
