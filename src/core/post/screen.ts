import { computed, ref, shallowRef } from 'vue'
import { StatusCode } from '../env'
import type { Post, PostField } from '../records'
import type { PermissionKind } from '../state/permission'

/**
 * The post on screen. It can change without a page reload: reset state that belongs to one post in
 * `onPostReset`. Related videos even keep the URL of the first post: take the id from `topicUuid`.
 */
export const topic = ref<Post | null>(null)
/** Id of the post to show. Its record may still be loading. */
export const topicUuid = ref('')
/** The post's fields in display order. */
export const topicFields = shallowRef<PostField[]>([])
export const isPreview = ref(false)
/** True until the first response for this post has been applied. */
export const isTopicLoading = ref(true)
export const detailPermission = ref<PermissionKind>('')
export const detailPermissionMessage = ref('')

export const detailScrollTop = ref(0)
export const isPatrolMode = ref(false)
export const isLookOnlyAuthor = ref(false)
export const isMaskStringsView = ref(false)
export const isFavorited = ref(false)

/** Shows the result of a user's action, unless another post is on screen by now. */
export function patchTopic(uuid: string, changes: Partial<Post>): void {
  if (topic.value?.uuid === uuid) Object.assign(topic.value, changes)
}

const resets: ((uuid: string) => void)[] = []
/** `reset` runs whenever another post opens. */
export function onPostReset(reset: (uuid: string) => void): void {
  resets.push(reset)
}

export function resetForPost(uuid: string): void {
  topicUuid.value = uuid
  topic.value = null
  topicFields.value = []
  isTopicLoading.value = true
  detailPermission.value = ''
  detailPermissionMessage.value = ''
  detailScrollTop.value = 0
  isPatrolMode.value = false
  isLookOnlyAuthor.value = false
  isMaskStringsView.value = false
  isFavorited.value = false
  for (const reset of resets) reset(uuid)
}

const permissionKinds: Record<string, PermissionKind> = {
  [StatusCode.NO_LOGIN]: 'needlogin',
  [StatusCode.POST_GONE]: 'del',
  [StatusCode.NO_DATA_PERMISSION]: 'nopermission',
  [StatusCode.NO_PERMISSION]: 'nopermission',
  [StatusCode.NO_NETWORK]: 'netWorkError',
}
export const errorKind = (status: string): PermissionKind => permissionKinds[status] ?? 'timeout'

const fieldOf = (type: PostField['fieldType']) =>
  computed(() => topicFields.value.find((field) => field.fieldType === type))

export const windowofAdministration = fieldOf('SECTION_TITLE')
export const videoField = fieldOf('VIDEO')
export const pictureDetailField = fieldOf('PICTURE_DETAIL')
export const articleField = fieldOf('ARTICLE')
export const positionCodeField = fieldOf('POSITION_CODE')
const activityIdField = fieldOf('ACTIVITY_ID')
export const activityIdValue = computed(() => activityIdField.value?.fieldValue)

export const isActivities = computed(() => topic.value?.templateId === 12)
/** Id of the gift campaign in a post of template 22, otherwise false. */
export const isActivityThird = computed(
  () => topic.value?.templateId === 22 && (activityIdValue.value ?? false),
)
export const isInterview = computed(() => topic.value?.contentType === 'INTERVIEW')

const neverShown = ['TITLE_HASHTAG', 'TITLE', 'MASK']
/** Display order: media first, attachments last. Types that are missing here are in group 1. */
const displayGroups: Record<string, number> = {
  PICTURE: 0,
  VIDEO: 0,
  CONTENT: 2,
  TEXTAREA: 2,
  VOTE: 3,
  POSITION_CODE: 3,
  ATTACHMENT: 4,
}

export function orderTopicFields(fields: PostField[]): PostField[] {
  const group = ({ fieldType }: PostField) => displayGroups[fieldType] ?? 1
  const visible = fields.filter(({ fieldType }) => !neverShown.includes(fieldType))
  return [0, 1, 2, 3, 4].reduce<PostField[]>(
    (all, number) => all.concat(visible.filter((field) => group(field) === number)),
    [],
  )
}
