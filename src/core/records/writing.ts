import type { Flag, Id } from './basics'
import type { Group } from './lists'
import type { FieldType } from './post'

export interface FieldOption {
  optionId: string
  optionName: string
  /** In options for an end time: "7_DAY", "1_MONTH", or milliseconds as text for a chosen date. */
  optionValue: string
}

export interface TemplateField {
  fieldId: Id
  fieldType: FieldType
  fieldName: string
  required: Flag
  maxLength?: number
  fieldPlaceholder: string
  options: FieldOption[]
  templateId: string
}

export interface PostTemplate {
  /** "1" to "8": classified ads; "9": general post; "10": vote; "11": video. */
  templateId: string
  typeName: string
  fields: TemplateField[]
}

/** Switches in the composer. 1: the section offers the switch, the last two only to moderators. */
export interface PostingSwitches {
  guestVisible: Flag
  allowForbidComment: Flag
  allowSetInvisible: Flag
}

export interface PostingSection extends PostingSwitches {
  id: Id
  sectionName: string
  tags: { id: Id; name: string; associatedCategoryId: Id }[]
  /** 1: the author must choose a tag. */
  postTagRequired: Flag
}

export interface PostingEntry {
  postType: PostTemplate
  sectionList: PostingSection[]
}

export interface CirclePosting {
  groupInfo: Pick<Group, 'groupId' | 'name' | 'categories'>
  sectionInfo: PostingSwitches & { id: Id; postTypeList: PostTemplate[] }
}

/**
 * A field of a new post. Readers get it as a PostField, whose value the service has converted: for
 * example, the ids of chosen options become their names.
 */
export interface PublishField {
  fieldId: Id
  fieldType: FieldType
  fieldValue: string
  /** For votes: the chosen end time. */
  options?: FieldOption[]
}

export interface PublishPost {
  templateId: string
  sectionId: Id
  maskId: Id
  /** 1: hidden from guests. */
  isHide: Flag
  isForbidComment: Flag
  isInvisible: Flag
  /** Minutes, UTC minus local time: -480 for UTC+8. */
  timeZone: number
  fields: PublishField[]
  clientType: ClientType
}

export interface PublishSectionPost extends PublishPost {
  /** Id of the chosen tag, or empty. */
  resourceId: Id
  resourceType: 'TAG'
}

export interface PublishCirclePost extends PublishPost {
  groupId: Id
  groupCategoryId: Id
}

/**
 * The author's operating system, in posts and comments. 4: Android, and the default; 5: iOS;
 * 7: Corvel; 1: any other in the Ostrel messenger. Only old clients sent 0, for unknown ones.
 */
export type ClientType = 0 | 1 | 4 | 5 | 7
/** The author's system, on message boards. 1: Android, and the default; 2: iOS; 3: Corvel. */
export type BoardClientType = 1 | 2 | 3
