import { ref } from 'vue'
import type { PermissionFunction } from '../../../core/records'
import { maskSpaceApi } from '../api'

const functions: PermissionFunction[] = [
  'WRITE_MESSAGE',
  'REPORT',
  'FOLLOW',
  'DELETE_APPLY_MESSAGE',
]

/** What the user may do on the pages of masks. */
export function usePermissions() {
  const granted = ref<PermissionFunction[]>([])
  let isKnown = false

  async function load(): Promise<void> {
    const { status, data } = await maskSpaceApi.getSpaceNodePermission(functions)
    if (status !== '0') return
    isKnown = true
    granted.value = (data ?? []).filter(({ allow }) => allow).map(({ func }) => func)
  }

  /** Asks once more if the first answer never came. */
  async function check(name: PermissionFunction): Promise<boolean> {
    if (!isKnown) await load()
    return granted.value.includes(name)
  }

  return { granted, load, check }
}
