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
 * Types that are missing here are not shown, or are shown by other parts of the page. Only the
 * text's components load with the page, the others when a post needs them.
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
