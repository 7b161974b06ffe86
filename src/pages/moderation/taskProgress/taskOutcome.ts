import type { AsyncTask } from '../../../core/records'
import { text } from '../../../locales'

export interface TaskOutcome {
  type: 'success' | 'error' | 'warning'
  message: string
}

/** How a task on several items ended; without a task nobody could say. */
export function taskOutcome(task?: AsyncTask | null): TaskOutcome {
  const { status, errorCode, errorMessage } = task ?? { status: 2 }
  const hasFailed = status === 2 || Boolean(errorMessage)
  const message =
    errorMessage ||
    (hasFailed ? text('admin.operationFailed') : text('admin.operationSuccessfully'))
  // Some of the items could not be handled.
  if (errorCode === '55604') return { type: 'warning', message }
  return { type: hasFailed ? 'error' : 'success', message }
}
