import { StatusCode } from '../../core/env'
import { networkAvailable } from '../../core/state/network'
import type { PermissionKind } from '../../core/state/permission'
import { isEnglish } from '../../locales'

export interface RecordFailure {
  permission: PermissionKind
  message?: string
}

export interface NotFound {
  status: string
  cn: string
  en: string
}

/**
 * The page of a hashtag, group or subject shows this error instead of its posts if the name and
 * other details fail to load. Undefined for unknown errors: then the posts appear without them.
 */
export function recordFailure(status: string, notFound: NotFound): RecordFailure | undefined {
  if (status === StatusCode.NO_NETWORK || !networkAvailable.value) {
    return { permission: 'netWorkError' }
  }
  if (status === StatusCode.NO_LOGIN) return { permission: 'needlogin' }
  const refusals: NotFound[] = [
    notFound,
    {
      status: StatusCode.NO_PERMISSION,
      cn: '没有权限，去看看别的吧',
      en: 'Don’t have permission, go look elsewhere.',
    },
  ]
  const refusal = refusals.find((item) => item.status === status)
  if (!refusal) return undefined
  return { permission: 'nopermission', message: isEnglish.value ? refusal.en : refusal.cn }
}
