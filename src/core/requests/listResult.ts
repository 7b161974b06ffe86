import { text } from '../../locales'
import { StatusCode } from '../env'
import { networkAvailable } from '../state/network'
import type { PermissionKind } from '../state/permission'

export interface ListPageState {
  /** What the page shows in place of its list; empty while the list is shown. */
  permission: PermissionKind
  /** Under a list that still has items. */
  loadingError: string
  listData: unknown[]
}

type Answer = { status?: string; data?: unknown } | null | undefined

const kinds: Record<string, PermissionKind> = {
  [StatusCode.NO_LOGIN]: 'needlogin',
  [StatusCode.NO_PERMISSION]: 'nopermission',
  [StatusCode.NO_NETWORK]: 'netWorkError',
}

/** Call it after the answer's items have joined `listData`. */
export function setListLoadResult(answer: Answer, state: ListPageState): void {
  const status = answer?.status ?? ''
  state.loadingError = status === '0' ? '' : text('common.LoadingFailRetry')
  if (state.listData.length) state.permission = ''
  else if (!networkAvailable.value) state.permission = 'netWorkError'
  else state.permission = status === '0' ? 'nodata' : (kinds[status] ?? 'timeout')
}

/** For pages that show one answer as a whole. */
export function getListLoadStatus(answer: Answer): PermissionKind {
  const { status = '', data } = answer ?? {}
  if (status === '0') return Array.isArray(data) && data.length ? '' : 'nodata'
  if (!networkAvailable.value) return 'netWorkError'
  return kinds[status] ?? 'timeout'
}
