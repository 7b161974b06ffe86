import { onScopeDispose, ref } from 'vue'
import { clearSavedForm } from '../../components/forms/unsentForm'
import { closePage } from '../../core/navigation'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'

type Result = Pick<ResponseEnvelope, 'status' | 'message'>

const noTarget: Result = { status: '', message: '' }

export function useSubmission(
  send: () => Promise<Result> | undefined,
  onDone?: () => void,
  pause = 200,
) {
  const isSending = ref(false)
  let isUnmounted = false
  onScopeDispose(() => {
    isUnmounted = true
  })

  async function submit(): Promise<void> {
    if (isSending.value) return
    isSending.value = true
    const sending = send()
    const response = sending ? await withLoadingSign(sending, () => !isUnmounted) : noTarget
    if (response.status !== '0') {
      showOperationError(response)
      isSending.value = false
      return
    }
    clearSavedForm()
    await new Promise((resolve) => window.setTimeout(resolve, pause))
    // If the user has already gone back, `closePage` would close the previous page.
    if (isUnmounted) return
    onDone?.()
    // `isSending` stays true: a tap while the page closes must not send the form again.
    await closePage(true)
  }

  return { isSending, submit }
}
