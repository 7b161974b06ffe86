import { computed, reactive, ref } from 'vue'
import { activityRules } from '#activityRules'
import { keepSending } from '../../../../core/navigation/unanswered'
import { isOffline } from '../../../../core/requests/failureToasts'
import { text } from '../../../../locales'
import { activityApi } from '../activityApi'
import { useActivity } from '../activityState'
import { useGiftRows } from '../giftRows'
import { formatActivityDate } from '../kit'
import { buildGiftRequest, findFormProblem, isActive } from '../submitRules'
import type { GiftRow, ShownCard } from '../types'

/** The rows of one form card and their way to the service. */
export function useGiftForm(
  card: () => ShownCard,
  isPreview: boolean,
  showProblem: (problem: { row?: number; field: string }) => void,
) {
  const { activityStatus, hasApplications, newYearBlessing } = useActivity()
  const rows = useGiftRows(card, () => newYearBlessing.activityData)
  const { giftRows } = rows
  rows.setUpRows(
    newYearBlessing.giftFeedbacks,
    isPreview || (activityStatus.value === 2 && !hasApplications.value),
  )

  /** The form marks its faults. */
  const validationShown = ref(false)
  const isSubmitting = ref(false)
  const dialog = reactive({
    show: false,
    title: '',
    contentList: [] as string[],
    showCancel: false,
    onConfirm: 'hide' as 'hide' | 'send' | 'close',
  })
  const showDialog = (title: string, contentList: string[], onConfirm: typeof dialog.onConfirm) =>
    Object.assign(dialog, {
      show: true,
      title,
      contentList,
      onConfirm,
      showCancel: onConfirm === 'send',
    })

  const suggestion = computed({
    get: () => newYearBlessing.activityData.suggestion ?? '',
    set: (value) => {
      newYearBlessing.activityData.suggestion = value
    },
  })

  function submitGiftForm(): void {
    if (isPreview || isSubmitting.value) return
    if (!giftRows.value.some(isActive)) {
      if (activityRules.takesEmptyForm) showDialog('', [text('activity.noGiftTip')], 'send')
      else showDialog(text('activity.submissionFailed'), [text('activity.minGifts')], 'hide')
      return
    }
    const { gifts } = card()
    if (gifts.length === 1) for (const row of giftRows.value) row.selectGifts = gifts[0]
    const problem = findFormProblem(giftRows.value, suggestion.value)
    validationShown.value = Boolean(problem)
    if (problem) showProblem(problem)
    else void sendGiftApplication()
  }

  async function sendGiftApplication(): Promise<void> {
    const { activity } = newYearBlessing.activityData
    if (!activity || isSubmitting.value) return
    isSubmitting.value = true
    const request = buildGiftRequest(activity.id, giftRows.value, suggestion.value)
    const { status, message } = await keepSending(activityApi.submmitGifts(request))
    isSubmitting.value = false
    if (status === 1100000) newYearBlessing.isLogin = false
    else if (status !== 0) {
      const isLost = isOffline({ status: String(status) })
      const reason = isLost ? text('common.networkErrorTip') : message
      showDialog(text('activity.submissionFailed'), reason ? [reason] : [], 'hide')
    } else if (request.cards.length)
      showDialog(
        text('activity.submittedSuccessfully'),
        [
          text('activity.dialogTip3', [formatActivityDate(card().predictTime)]),
          text('activity.dialogTip4'),
        ],
        'close',
      )
    else
      showDialog(
        text('activity.noGiftSuccessTitle'),
        [text('activity.noGiftSuccessTip', [formatActivityDate(activity.endTime)])],
        'close',
      )
  }

  /** How often any row has asked for a ready-made blessing. */
  let turn = 0
  function writeOne(row: GiftRow): void {
    let texts: unknown
    try {
      texts = JSON.parse(card().preBlessContent ?? '')
    } catch {
      return
    }
    if (!Array.isArray(texts) || !texts.length) return
    row.blessContent = String(texts[activityRules.blessingPlace(turn, texts.length)])
    turn++
  }

  /** A row that begins anew has no faults yet. */
  const unmarked =
    <A extends unknown[]>(change: (...args: A) => void) =>
    (...args: A): void => {
      validationShown.value = false
      change(...args)
    }

  return {
    giftRows,
    addGiftRow: unmarked(rows.addGiftRow),
    removeGiftRow: rows.removeGiftRow,
    switchAddressType: unmarked(rows.switchAddressType),
    copyPreviousAddress: unmarked(rows.copyPreviousAddress),
    validationShown,
    isSubmitting,
    dialog,
    suggestion,
    submitGiftForm,
    sendGiftApplication,
    writeOne,
  }
}
