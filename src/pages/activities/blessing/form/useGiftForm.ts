/*
 * Runs the gift form: it sets up the rows, keeps unsent input, validates, sends the request and
 * decides which dialog follows. `submitGiftForm` checks the rows and passes valid ones to
 * `sendGiftApplication`, while a form without gifts leads to a dialog first. The rows belong to
 * this form, but the suggestion and the login state live in the shared activity. A watcher copies
 * each change into `unsent`, from which a form opened later can be restored.
 */
import { computed, reactive, ref, watch } from 'vue'
import { activityRules } from '#activityRules'
import { clearSavedForm, keepUnsentForm } from '../../../../components/forms/unsentForm'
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
import { buildGiftRequest, findFormProblem, isActive, isSaved } from '../submitRules'
import type { GiftRow, ShownCard } from '../types'

/** The activity service returns the status as a number, but `confirmChange` expects text. */
async function withTextStatus<T>(answer: Promise<ActivityReply<T>>): Promise<ResponseEnvelope<T>> {
  // The service's null for missing data becomes undefined here.
  const { status, data, ...rest } = await answer
  return { ...rest, status: String(status), data: data ?? undefined }
}

/**
 * Call it during setup, since it injects the activity. The card is passed as a function, so its
 * current values are read at each use.
 */
export function useGiftForm(
  card: () => ShownCard,
  isPreview: boolean,
  showProblem: (problem: { row?: number; field: string }) => void,
) {
  const { activityStatus, hasApplications, newYearBlessing } = useActivity()
  const rows = useGiftRows(card, () => newYearBlessing.activityData)
  const { giftRows } = rows
  // Must run before the watcher below exists, so that filling in the first rows does not count as
  // an edit by the user.
  rows.setUpRows(
    newYearBlessing.giftFeedbacks,
    isPreview || (activityStatus.value === 2 && !hasApplications.value),
  )

  const validationShown = ref(false)
  const isSubmitting = ref(false)
  const dialog = reactive({
    show: false,
    title: '',
    contentList: [] as string[],
    showCancel: false,
    onConfirm: 'hide' as 'hide' | 'send' | 'close',
  })
  // Only a dialog that asks whether to send has a cancel button.
  const showDialog = (title: string, contentList: string[], onConfirm: typeof dialog.onConfirm) =>
    Object.assign(dialog, {
      show: true,
      title,
      contentList,
      onConfirm,
      showCancel: onConfirm === 'send',
    })

  // Stored in the shared activity, where it survives loading the activity again after a login.
  const suggestion = computed({
    get: () => newYearBlessing.activityData.suggestion ?? '',
    set: (value) => {
      newYearBlessing.activityData.suggestion = value
    },
  })

  /** The user's applications when the form opened. If they change, stored input is outdated. */
  const began = JSON.stringify([newYearBlessing.activityData.uuid, newYearBlessing.giftFeedbacks])
  const unsent = reactive({ began: '', rows: [] as GiftRow[], suggestion: '' })
  // Stored input is restored only if it began with the same user and the same applications.
  // Otherwise it would bring back rows that no longer match what the server has.
  const restored = keepUnsentForm(unsent, ['began', 'rows', 'suggestion']).then(() => {
    if (unsent.began !== began) return
    // A copy, because the watcher below updates `unsent` after each assignment.
    const saved = { ...unsent }
    Object.assign(giftRows.value, saved.rows)
    suggestion.value = saved.suggestion
  })
  // Only one unsent form is stored. Merely opening this one must not overwrite another.
  let isEditedByUser = false
  // With `sync`, the callback runs during the change itself and sees `isCorrecting` as it is at
  // that moment. A delayed callback could run after the flag has changed.
  watch(
    [giftRows, suggestion],
    () => {
      // Once the user has edited something, this stays true, and automatic corrections are stored
      // as well.
      isEditedByUser ||= !isCorrecting
      if (isEditedByUser)
        Object.assign(unsent, { began, rows: [...giftRows.value], suggestion: suggestion.value })
    },
    { deep: true, flush: 'sync' },
  )

  function submitGiftForm(): void {
    if (isPreview || isSubmitting.value) return
    // The rules decide whether a form without gifts may be sent after a confirmation or is turned
    // down.
    if (!giftRows.value.some(isActive)) {
      if (activityRules.allowsEmptyForm) showDialog('', [text('activity.noGiftTip')], 'send')
      else showDialog(text('activity.submissionFailed'), [text('activity.minGifts')], 'hide')
      return
    }
    const { gifts } = card()
    // A choice of one needs no tap. This must happen before the validation, which reports added
    // rows without a gift.
    if (gifts.length === 1) for (const row of giftRows.value) row.selectGifts = gifts[0]
    const problem = findFormProblem(giftRows.value, suggestion.value)
    validationShown.value = Boolean(problem)
    if (problem) showProblem(problem)
    else void sendGiftApplication()
  }

  async function sendGiftApplication(): Promise<void> {
    const { activity } = newYearBlessing.activityData
    // This function is also returned to the component and can be called without `submitGiftForm`,
    // so it checks for a running request itself.
    if (!activity || isSubmitting.value) return
    isSubmitting.value = true
    // Built once before sending: the comparison with the saved activity uses exactly what was
    // sent, even if the user edits the rows meanwhile.
    const request = buildGiftRequest(activity.id, giftRows.value, suggestion.value)
    const confirmed = confirmChange(
      withTextStatus(activityApi.submmitGifts(request)),
      () => withTextStatus(activityApi.getActivity(activity.id)),
      (found) => isSaved(request, found),
    )
    const { status, message } = await reportToOpener(confirmed)
    isSubmitting.value = false
    // After a failure the stored input stays, so that nothing typed is lost.
    if (status === '0') clearSavedForm()
    // A missing login opens no dialog here; it only changes the shared login state.
    if (status === '1100000') newYearBlessing.isLogin = false
    else if (status !== '0') {
      const offline = isOffline({ status })
      const reason = offline ? text('common.networkErrorTip') : message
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

  /** Number of taps on the button that inserts a sample greeting, in all rows. */
  let turn = 0
  // `preBlessContent` should be a JSON list such as ["a","b"]. If it is missing, the empty text
  // fails to parse and the row keeps its greeting, as it does for an empty list or any other
  // value.
  function writeOne(row: GiftRow): void {
    let texts: unknown
    try {
      texts = JSON.parse(card().preBlessContent ?? '')
    } catch {
      return
    }
    if (!Array.isArray(texts) || !texts.length) return
    row.blessContent = String(texts[activityRules.sampleTextIndex(turn, texts.length)])
    // Counts only taps that inserted a text. The next tap continues from here, even in another
    // row.
    turn++
  }

  /** Unmarks invalid fields before the change: in a new row, empty fields are no mistake yet. */
  const unmarkThen =
    <A extends unknown[]>(change: (...args: A) => void) =>
    (...args: A): void => {
      validationShown.value = false
      change(...args)
    }

  // Removing a row is the one change to the list that leaves invalid fields marked.
  return {
    giftRows,
    restored,
    addGiftRow: unmarkThen(rows.addGiftRow),
    removeGiftRow: rows.removeGiftRow,
    switchAddressType: unmarkThen(rows.switchAddressType),
    copyPreviousAddress: unmarkThen(rows.copyPreviousAddress),
    validationShown,
    isSubmitting,
    dialog,
    suggestion,
    submitGiftForm,
    sendGiftApplication,
    writeOne,
  }
}
