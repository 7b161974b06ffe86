import type { Component } from 'vue'
import RichContent from '../../../content/text/RichContent.vue'
import type { FieldType } from '../../../core/records'
import { lazyComponent } from '../../../core/retry/lazyComponent'
import { deferredComponent } from '../deferredComponent'
import {
  ActivityPlaceholder,
  AttachmentPlaceholder,
  FormPlaceholder,
  InterviewPlaceholder,
} from './placeholders'
import SummaryField from './SummaryField.vue'
import TextField from './TextField.vue'

const FormField = lazyComponent(() => import('./FormField.vue'), FormPlaceholder)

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
  VOTE: lazyComponent(() => import('./vote/VoteField.vue')),
  INTERVIEW: lazyComponent(() => import('./interview/InterviewField.vue'), InterviewPlaceholder),
  POSITION_CODE: lazyComponent(() => import('./RecruitmentField.vue')),
  ACTIVITY_ENROLLMENT: lazyComponent(() => import('./ActivityField.vue'), ActivityPlaceholder),
  ACTIVITY_ID: lazyComponent(() => import('./HostedActivityField.vue')),
  PICTURE_DETAIL: lazyComponent(() => import('./PictureDetailField.vue')),
  ATTACHMENT: deferredComponent(() => import('./AttachmentField.vue'), AttachmentPlaceholder),
}
