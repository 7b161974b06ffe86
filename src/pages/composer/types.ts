import type { FieldOption, FieldType, Id } from '../../core/records'

/** One field as it is sent (its value then is text) or kept in a draft. */
export interface FieldEntry {
  fieldId: Id | undefined
  fieldType: FieldType
  fieldValue?: unknown
  options?: FieldOption[]
}

/** What stands in the way of publishing. The first one is shown, else the second. */
export interface CheckMessages {
  toast: string
  toast_2: string
}

/** The picture beside a draft in the draft box. */
export interface DraftImage {
  imagePath?: string
  isVideo?: 0 | 1
}

/**
 * What the composer asks a field's component for, through `defineExpose`. All but the value may be
 * missing.
 */
export interface FieldView {
  /**
   * Whether the field may be published. Runs again whenever something that it read has changed, so
   * it only reads; what is wrong goes into `messages`.
   */
  check?(messages: CheckMessages): boolean
  /** Marks what is missing, after the user wanted to go on. */
  checkError?(): void
  getFieldValue(isDraft: boolean): FieldEntry | FieldEntry[]
  /** Holds something that is worth a draft. */
  isSaveDraft?(): boolean
  /** Closes a sheet of its own; answers whether one was open. */
  pageBack?(): boolean
  getDraftImg?(): DraftImage
}

export interface Draft {
  uuid: string
  maskId: Id
  postScope: 'section' | 'group' | ''
  /** Id of the template. */
  postType: string
  /** Of a post in a circle, the circle. */
  postSectionId: Id
  /** JSON: section and category. */
  postInfoData: string
  /** JSON: the entries of the fields. */
  fields: string
  title: string
  imagePath: string
  isVideo: 0 | 1
}
