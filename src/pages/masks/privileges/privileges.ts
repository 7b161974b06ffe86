/*
 * Loads the user's privileges for one of three tabs into a single shared list. The list reads the
 * tab from `privilegeState` whenever it loads, so change the tab before restarting the list.
 */
import { reactive } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import { privilegeApi } from '../../../core/api/privilegeApi'
import type { Privilege } from '../../../core/records'
import type { TextKey } from '../../../locales'

export const privilegeTabs = {
  unused: { name: 'privilege.unused', load: privilegeApi.getUnusedList },
  used: { name: 'privilege.used', load: privilegeApi.getUsedList },
  expired: { name: 'privilege.expired', load: privilegeApi.getExpiredList },
} satisfies Record<string, { name: TextKey; load: unknown }>
export type PrivilegeTab = keyof typeof privilegeTabs

/**
 * Checks own properties only, so inherited names such as "toString" are refused.
 */
export const isPrivilegeTab = (name: unknown): name is PrivilegeTab =>
  typeof name === 'string' && Object.prototype.hasOwnProperty.call(privilegeTabs, name)

export const privilegeState = reactive({ tab: 'unused' as PrivilegeTab })

export const privileges = usePagedList<Privilege, never>(async () => {
  const { data, ...answer } = await privilegeTabs[privilegeState.tab].load()
  if (answer.status !== '0') return answer
  // One response holds the whole list, so there is no next page.
  return { ...answer, data: { items: data ?? [], next: null } }
})
