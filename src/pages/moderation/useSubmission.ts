import { onScopeDispose, ref } from 'vue'
import { forgetSent } from '../../components/forms/unsentForm'
import { closePage } from '../../core/navigation'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'

type Answer = Pick<ResponseEnvelope, 'status' | 'message'>

/** The address names nothing that could be sent. */
const noAnswer: Answer = { status: '', message: '' }

/**
 * Sends what a page was opened for, one request at a time. Once the service has agreed the page
 * closes and tells its opener; after a failure everything stands as it was.
 */
export function useSubmission(
  send: () => Promise<Answer> | undefined,
  onDone?: () => void,
  pause = 200,
) {
  const isSending = ref(false)
  let isLeft = false
  onScopeDispose(() => {
    isLeft = true
  })

  async function submit(): Promise<void> {
    if (isSending.value) return
    isSending.value = true
    const sending = send()
    const answer = sending ? await withLoadingSign(sending, () => !isLeft) : noAnswer
    if (answer.status !== '0') {
      showOperationError(answer)
      isSending.value = false
      return
    }
    forgetSent()
    await new Promise((resolve) => window.setTimeout(resolve, pause))
    // Whoever went back meanwhile must not see the page before close as well.
    if (isLeft) return
    onDone?.()
    // Still sending: a tap while the page slides away would do it all again.
    await closePage(true)
  }

  return { isSending, submit }
}
