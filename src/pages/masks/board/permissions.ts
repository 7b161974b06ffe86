/*
 * Loads the user's permissions in a mask space and answers questions about single ones. `check`
 * loads them itself if no load has succeeded yet.
 */
import { ref } from 'vue'
import type { PermissionFunction } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { showOperationError } from '../../../core/requests/failureToasts'
import { maskSpaceApi } from '../api'

/**
 * `check` returns false for a function that is not requested here.
 */
const functions: PermissionFunction[] = [
  'WRITE_MESSAGE',
  'REPORT',
  'FOLLOW',
  'DELETE_APPLY_MESSAGE',
]

export function usePermissions() {
  const granted = ref<PermissionFunction[]>([])
  // Tells "nothing granted" from "not loaded", as `granted` is empty in both cases.
  const isKnown = ref(false)

  async function load(): Promise<ResponseEnvelope> {
    const answer = await maskSpaceApi.getSpaceNodePermission(functions)
    if (answer.status === '0') {
      isKnown.value = true
      granted.value = (answer.data ?? []).filter(({ allow }) => allow).map(({ func }) => func)
    }
    return answer
  }

  async function check(name: PermissionFunction): Promise<boolean | 'unknown'> {
    const answer = isKnown.value ? undefined : await load()
    if (!answer || answer.status === '0') return granted.value.includes(name)
    showOperationError(answer)
    // This string is truthy, so callers must compare the result with `true`.
    return 'unknown'
  }

  return { granted, isKnown, load, check }
}
