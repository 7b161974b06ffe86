import type { FieldType } from '../../core/records'

export const PostTemplateId = {
  /**
   * The tab where the user chooses a template for small ads and the like. Each of these templates
   * has one of the ids.
   */
  SERVICE_POST: '1|2|3|4|5|6|7|8',
  GENERAL_POST: '9',
  VOTE_POST: '10',
  VIDEO_POST: '11',
} as const

const SERVICE_TEMPLATE_IDS = PostTemplateId.SERVICE_POST.split('|')

export type PostKind = keyof typeof PostTemplateId

export interface PostType {
  kind: PostKind
  tab: string
  /** Page title while the user chooses a type. */
  title: string
  /** In the order of display, checks and sending. If missing, the template defines the fields. */
  fields?: FieldType[]
  hasToolbar?: boolean
  isContentOptional?: boolean
  /** Publishes without showing the settings page first. */
  publishesAtOnce?: boolean
}

/** In the order of the tabs. New types also need their fields in `widgets.ts`. */
export const postTypes: PostType[] = [
  {
    kind: 'GENERAL_POST',
    tab: '帖子',
    title: '发帖',
    fields: ['TITLE_HASHTAG', 'CONTENT', 'ATTACHMENT'],
    hasToolbar: true,
  },
  {
    kind: 'VIDEO_POST',
    tab: '视频',
    title: '视频帖',
    fields: ['VIDEO', 'TITLE_HASHTAG', 'INTRODUCTION'],
  },
  {
    kind: 'VOTE_POST',
    tab: '投票',
    title: '投票帖',
    fields: ['TITLE_HASHTAG', 'CONTENT', 'VOTE', 'VALIDITY_PERIOD_CUSTOMIZED', 'ATTACHMENT'],
    hasToolbar: true,
    isContentOptional: true,
  },
  { kind: 'SERVICE_POST', tab: '更多模板', title: '更多模板', publishesAtOnce: true },
]

export const isServiceTemplate = (templateId: string): boolean =>
  SERVICE_TEMPLATE_IDS.includes(templateId)

/** The id of the tab that offers a template. All service templates share one tab. */
export const tabOf = (templateId: string): string =>
  isServiceTemplate(templateId) ? PostTemplateId.SERVICE_POST : templateId

export const findPostType = (templateId: string): PostType | undefined =>
  postTypes.find(
    ({ kind }) =>
      PostTemplateId[kind] === templateId ||
      (kind === 'SERVICE_POST' && isServiceTemplate(templateId)),
  )
