import { computed, type InjectionKey, inject, provide, reactive } from 'vue'
import { watchPageVisibility } from '../../../core/page/visibility'
import type { BlessingImage, Id } from '../../../core/records'
import { isOffline } from '../../../core/requests/failureToasts'
import { latestOnly } from '../../../core/state/latestOnly'
import { onNetworkBack } from '../../../core/state/network'
import { text } from '../../../locales'
import { activityApi } from './activityApi'
import { buildCards } from './cards'
import { createGiftPreview } from './giftPreview'
import type { ActivityData, Application, Gift, ShownCard } from './types'

/** Reads the URL parameter `view`. Older links contain "0" or "false" if it is no preview. */
export const isPreviewView = (view: unknown): boolean =>
  Boolean(view) && view !== 'false' && view !== '0'

/** Status codes for which a retry is useless: the page shows a message without a retry button. */
const finalFailures = [1000000, 1000001, 1000002, 429]

function createActivity(id: Id, isPreview: boolean) {
  const newYearBlessing = reactive({
    isLogin: true,
    hasPermission: true,
    errText: '',
    canRetry: false,
    activityData: {} as ActivityData,
    giftFeedbacks: [] as Application[],
    cards: [] as ShownCard[],
    giftsList: [] as Gift[],
    images: [] as BlessingImage[],
  })

  const activityStatus = computed(() => newYearBlessing.activityData.activity?.status)
  const hasApplications = computed(() => newYearBlessing.giftFeedbacks.length > 0)
  const hasAppliedGifts = computed(
    () => hasApplications.value && [2, 3].includes(activityStatus.value ?? 0),
  )

  const loads = latestOnly()
  async function loadActivity(): Promise<void> {
    const isLatest = loads.start()
    const { getActivity, getActivityPreview } = activityApi
    const answer = await (isPreview ? getActivityPreview : getActivity)(id)
    if (!isLatest()) return
    const { status, data } = answer
    if (status !== 0 || !data) {
      if (!newYearBlessing.cards.length) showFailure(answer)
      return
    }
    const { images = [], giftFeedbacks, cards: _, ...rest } = data
    const { cards, giftsList, applications } = buildCards(data)
    // After a new login the activity loads again: keep what the user has typed.
    const suggestion = newYearBlessing.activityData.suggestion || rest.suggestion || ''
    Object.assign(newYearBlessing, {
      isLogin: true,
      hasPermission: true,
      canRetry: false,
      activityData: { ...rest, suggestion },
      giftFeedbacks: applications,
      cards,
      giftsList,
      images,
    })
    if (!isPreview) void refreshApplicant()
  }

  function showFailure({ status, message }: { status: unknown; message: string }): void {
    const code = Number(status)
    newYearBlessing.isLogin = code !== 1100000
    newYearBlessing.hasPermission = !newYearBlessing.isLogin
    newYearBlessing.canRetry = newYearBlessing.isLogin && !finalFailures.includes(code)
    if (code === 1000002) newYearBlessing.errText = ''
    else if (!newYearBlessing.canRetry) newYearBlessing.errText = message
    else {
      const offline = isOffline({ status: String(status) })
      newYearBlessing.errText = text(offline ? 'common.networkErrorTip' : 'activity.abnormalTip')
    }
  }

  /** Replaces the user's name, which may be outdated, by the one from the staff register. */
  async function refreshApplicant(): Promise<void> {
    const { activityData } = newYearBlessing
    if (!activityData.employeeNumber) return
    const { status, data } = await activityApi.userSuggest(activityData.employeeNumber)
    const person = status === 0 ? data?.[0] : undefined
    if (!person) return
    activityData.employeeNumber = person.employeeNumber
    activityData.userName = person.nameCn || person.nameEn || ''
  }

  function loadMissing(): void {
    if (!newYearBlessing.isLogin || !newYearBlessing.hasPermission) void loadActivity()
  }
  watchPageVisibility({ onShow: loadMissing })
  onNetworkBack(loadMissing)

  return {
    newYearBlessing,
    activityStatus,
    hasApplications,
    hasAppliedGifts,
    loadActivity,
    ...createGiftPreview(),
  }
}

const activityKey: InjectionKey<ReturnType<typeof createActivity>> = Symbol('activity')

/**
 * Each page has its own data. The post stays mounted while its application form is open: if they
 * shared the data, a gift preview in the form would also open in the post.
 */
export function provideActivity(id: Id, isPreview: boolean) {
  const activity = createActivity(id, isPreview)
  provide(activityKey, activity)
  return activity
}

export const useActivity = () => inject(activityKey)!
