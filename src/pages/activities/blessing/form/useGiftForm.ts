import { computed, reactive, ref, watch } from 'vue'
import { activityRules } from '#activityRules'
import { forgetSent, keepUnsent } from '../../../../components/forms/unsentForm'
import { reportToOpener } from '../../../../core/navigation/formResponses'
import type { ActivityReply } from '../../../../core/records'
import type { ResponseEnvelope } from '../../../../core/requests'
import { confirmChange } from '../../../../core/requests/confirmChange'
import { isOffline } from '../../../../core/requests/failureToasts'
import { text } from '../../../../locales'
import { activityApi } from '../activityApi'
import { useActivity } from '../activityState'
import { isCorrecting, useGiftRows } from '../giftRows'
import { formatActivityDate } from '../kit'
import { buildGiftRequest, findFormProblem, hasArrived, isActive } from '../submitRules'
import type { GiftRow, ShownCard } from '../types'

/** This service answers in numbers; who looks for a lost answer compares texts. */
async function withTextStatus<T>(answer: Promise<ActivityReply<T>>): Promise<ResponseEnvelope<T>> {
  const { status, data, ...rest } = await answer
  return { ...rest, status: String(status), data: data ?? undefined }
}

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

  /** What was filled in goes on only while the service still has what the form began with. */
  const began = JSON.stringify([newYearBlessing.activityData.uuid, newYearBlessing.giftFeedbacks])
  const unsent = reactive({ began: '', rows: [] as GiftRow[], suggestion: '' })
  const restored = keepUnsent(unsent, ['began', 'rows', 'suggestion']).then(() => {
    if (unsent.began !== began) return
    Object.assign(giftRows.value, unsent.rows)
    suggestion.value = unsent.suggestion
  })
  // A single form is kept: a look at this one, which corrects itself, must not cost another.
  let isFilledIn = false
  watch(
    [giftRows, suggestion],
    () => {
      isFilledIn ||= !isCorrecting
      if (isFilledIn)
        Object.assign(unsent, { began, rows: [...giftRows.value], suggestion: suggestion.value })
    },
    { deep: true, flush: 'sync' },
  )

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
    const sure = confirmChange(
      withTextStatus(activityApi.submmitGifts(request)),
      () => withTextStatus(activityApi.getActivity(activity.id)),
      (found) => hasArrived(request, found),
    )
    const { status, message } = await reportToOpener(sure)
    isSubmitting.value = false
    if (status === '0') forgetSent()
    if (status === '1100000') newYearBlessing.isLogin = false
    else if (status !== '0') {
      const isLost = isOffline({ status })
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
    restored,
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
