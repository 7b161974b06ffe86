import { computed, ref, shallowRef } from 'vue'
import { StatusCode } from '../env'
import type { Post, PostField } from '../records'
import type { PermissionKind } from '../state/permission'

/**
 * The post on screen. One document shows many posts in turn: whatever belongs to the one shown
 * joins `resetForPost`, and actions take `topic`, never the address.
 */
export const topic = ref<Post | null>(null)
/** The post that the address asks for; its record may still be on the way. */
export const topicUuid = ref('')
/** The post's fields in the order of showing. */
export const topicFields = shallowRef<PostField[]>([])
export const isPreview = ref(false)
/** No answer has been applied yet. */
export const isTopicLoading = ref(true)
export const detailPermission = ref<PermissionKind>('')
/** The server's own words for it, where it gives some. */
export const detailPermissionMessage = ref('')

export const detailScrollTop = ref(0)
export const isPatrolMode = ref(false)
export const isLookOnlyAuthor = ref(false)
export const isMaskStringsView = ref(false)
export const isFavorited = ref(false)

/** Local changes after an action; a newer post is left alone. */
export function patchTopic(uuid: string, changes: Partial<Post>): void {
  if (topic.value?.uuid === uuid) Object.assign(topic.value, changes)
}

const resets: ((uuid: string) => void)[] = []
/** For state of the post on screen that stands elsewhere; `reset` runs whenever another one opens. */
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
/** What the page shows instead of a post that did not come. */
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
/** The id of the activity that a post of its own kind hosts. */
export const isActivityThird = computed(
  () => topic.value?.templateId === 22 && (activityIdValue.value ?? false),
)
export const isInterview = computed(() => topic.value?.contentType === 'INTERVIEW')

const neverShown = ['TITLE_HASHTAG', 'TITLE', 'MASK']
/** Media lead, files close; what stands in no group keeps its place after the media. */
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
  const shown = fields.filter(({ fieldType }) => !neverShown.includes(fieldType))
  return [0, 1, 2, 3, 4].reduce<PostField[]>(
    (all, place) => all.concat(shown.filter((field) => group(field) === place)),
    [],
  )
}
