import type { Component } from 'vue'
import RichContent from '../../../content/text/RichContent.vue'
import { lateComponent } from '../../../core/page/loadAgain'
import type { FieldType } from '../../../core/records'
import { later } from '../later'
import { ActivityPlaceholder, AttachmentPlaceholder, FormPlaceholder } from './placeholders'
import SummaryField from './SummaryField.vue'
import TextField from './TextField.vue'

const FormField = lateComponent(() => import('./FormField.vue'), FormPlaceholder)

/**
 * How each kind of field is drawn; each component gets `field` and `type` "topic". Kinds that stand
 * here not at all show nothing, or are drawn by other parts of the page. Only what a reader came for
 * loads with the page, the rest when a post has it.
 */
export const fieldComponents: { [type in FieldType]?: Component } = {
  ARTICLE: SummaryField,
  CONTENT: RichContent,
  TEXTAREA: TextField,
  INTRODUCTION: TextField,
  CITY: FormField,
  CITY_ADDRESS: FormField,
  VOTE: lateComponent(() => import('./vote/VoteField.vue')),
  INTERVIEW: lateComponent(() => import('./interview/InterviewField.vue')),
  POSITION_CODE: lateComponent(() => import('./RecruitmentField.vue')),
  ACTIVITY_ENROLLMENT: lateComponent(() => import('./ActivityField.vue'), ActivityPlaceholder),
  ACTIVITY_ID: lateComponent(() => import('./HostedActivityField.vue')),
  PICTURE_DETAIL: lateComponent(() => import('./PictureDetailField.vue')),
  ATTACHMENT: later(() => import('./AttachmentField.vue'), AttachmentPlaceholder),
}
