/*
 * Turns a finished task into the type and text of a message.
 */
import type { AsyncTask } from '../../../core/records'
import { text } from '../../../locales'

export interface TaskOutcome {
  type: 'success' | 'error' | 'warning'
  message: string
}

export function taskOutcome(task?: AsyncTask | null): TaskOutcome {
  // A missing task is treated as status 2, so it is reported as failed.
  const { status, errorCode, errorMessage } = task ?? { status: 2 }
  const hasFailed = status === 2 || Boolean(errorMessage)
  const message =
    errorMessage ||
    (hasFailed ? text('admin.operationFailed') : text('admin.operationSuccessfully'))
  // This code means that only some of the items were handled.
  if (errorCode === '55604') return { type: 'warning', message }
  // An error message makes it an error whatever the status is.
  return { type: hasFailed ? 'error' : 'success', message }
}
