import { text } from '../../locales'
import { StatusCode } from '../env'
import { networkAvailable } from '../state/network'
import type { PermissionKind } from '../state/permission'

export interface ListPageState {
  /** What the page shows instead of its list. Empty if it shows the list. */
  permission: PermissionKind
  /** Shown below a list that has items. */
  loadingError: string
  listData: unknown[]
}

type Answer = { status?: string; data?: unknown } | null | undefined

const kinds: Record<string, PermissionKind> = {
  [StatusCode.NO_LOGIN]: 'needlogin',
  [StatusCode.NO_PERMISSION]: 'nopermission',
  [StatusCode.NO_NETWORK]: 'netWorkError',
}

/** Call this after adding the new items to `listData`: an empty list shows a message instead. */
export function setListLoadResult(answer: Answer, state: ListPageState): void {
  const status = answer?.status ?? ''
  state.loadingError = status === '0' ? '' : text('common.LoadingFailRetry')
  if (state.listData.length) state.permission = ''
  else if (!networkAvailable.value) state.permission = 'netWorkError'
  else state.permission = status === '0' ? 'nodata' : (kinds[status] ?? 'timeout')
}

/** What the page shows instead of a list if the response is an error or empty. Otherwise ''. */
export function getListLoadStatus(answer: Answer): PermissionKind {
  const { status = '', data } = answer ?? {}
  if (status === '0') return Array.isArray(data) && data.length ? '' : 'nodata'
  if (!networkAvailable.value) return 'netWorkError'
  return kinds[status] ?? 'timeout'
}
