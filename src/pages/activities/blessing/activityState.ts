import { computed, reactive, shallowRef } from 'vue'
import { isActivityLogin } from '../../../core/post'
import type { BlessingImage, Id } from '../../../core/records'
import { text } from '../../../locales'
import { activityApi } from './activityApi'
import { buildCards } from './cards'
import type { ActivityData, Application, Gift, ShownCard } from './types'

/** The activity on screen, shared by the cards in its post and the form. */
export const newYearBlessing = reactive({
  hasPermission: true,
  errText: '',
  activityData: {} as ActivityData,
  giftFeedbacks: [] as Application[],
  cards: [] as ShownCard[],
  giftsList: [] as Gift[],
  images: [] as BlessingImage[],
})

export const activityStatus = computed(() => newYearBlessing.activityData.activity?.status)
export const hasApplications = computed(() => newYearBlessing.giftFeedbacks.length > 0)
export const hasAppliedGifts = computed(
  () => hasApplications.value && [2, 3].includes(activityStatus.value ?? 0),
)

/** What the address says of it; "0" and "false" are written by older links. */
export const isPreviewView = (view: unknown): boolean =>
  Boolean(view) && view !== 'false' && view !== '0'

const shownId = shallowRef<Id>('')
let latest = 0

const showCards = (data: Parameters<typeof buildCards>[0]) => {
  const { cards, giftsList, applications } = buildCards(data)
  Object.assign(newYearBlessing, { cards, giftsList, giftFeedbacks: applications })
}

/** Answers whether the activity is there. */
export async function loadActivity(id: Id, isPreview: boolean): Promise<boolean> {
  const run = ++latest
  if (shownId.value !== id) {
    shownId.value = id
    newYearBlessing.activityData = {}
    showCards({})
  }
  const { getActivity, getActivityPreview } = activityApi
  const { status, message, data } = await (isPreview ? getActivityPreview : getActivity)(id)
  if (run !== latest) return false
  isActivityLogin.value = status !== 1100000
  newYearBlessing.hasPermission = status === 0 && data ? true : !isActivityLogin.value
  if (status !== 0 || !data) {
    showCards({})
    newYearBlessing.errText = failureText(Number(status), message)
    return false
  }
  const { cards, images, giftFeedbacks, ...rest } = data
  // What the user has typed meanwhile survives.
  const suggestion = newYearBlessing.activityData.suggestion || rest.suggestion || ''
  newYearBlessing.activityData = { ...rest, suggestion }
  newYearBlessing.images = images ?? []
  showCards(data)
  if (!isPreview) void refreshApplicant()
  return true
}

function failureText(status: number, message: string): string {
  if ([1000000, 1000001, 429].includes(status)) return message
  return status === 1000002 ? '' : text('activity.abnormalTip')
}

/** The activity may know the user under an older name than the staff register does. */
async function refreshApplicant(): Promise<void> {
  const { activityData } = newYearBlessing
  if (!activityData.employeeNumber) return
  const { status, data } = await activityApi.userSuggest(activityData.employeeNumber)
  const person = status === 0 ? data?.[0] : undefined
  if (!person) return
  activityData.employeeNumber = person.employeeNumber
  activityData.userName = person.nameCn || person.nameEn || ''
}
