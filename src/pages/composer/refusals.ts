import { StatusCode } from '../../core/env'
import type { ResponseEnvelope } from '../../core/requests'

/**
 * Messages for users who may not post. Empty for disabled accounts when the sections are loaded:
 * in the community app, every request already shows these users a message.
 */
export const refusals: Record<string, string> = {
  [StatusCode.NO_DATA_PERMISSION]: '很抱歉，您暂无可用发帖类别',
  [StatusCode.NO_PERMISSION]: '很抱歉，您暂无发帖权限',
  [StatusCode.USER_DISABLE]: '',
}

/**
 * Returns why the service doesn't accept a post. Returns undefined if a retry can help: after
 * signing in, or if no service responded. Only the services' own status codes have five digits.
 */
export function readRefusal({ status, message }: ResponseEnvelope): string | undefined {
  const isFromService = /^\d{5}$/.test(status) && status !== StatusCode.NO_LOGIN
  return isFromService ? message || refusals[status] || '发帖失败' : undefined
}
