import { StatusCode } from '../../core/env'
import type { ResponseEnvelope } from '../../core/requests'

/** Why somebody may not write at all; without a text the reason was told elsewhere. */
export const refusals: Record<string, string> = {
  [StatusCode.NO_DATA_PERMISSION]: '很抱歉，您暂无可用发帖类别',
  [StatusCode.NO_PERMISSION]: '很抱歉，您暂无发帖权限',
  [StatusCode.USER_DISABLE]: '',
}

/**
 * What a refused user is told; nothing when the question failed. The services' own answers have
 * five digits, those of servers and hosts on the way have not.
 */
export function readRefusal({ status, message }: ResponseEnvelope): string | undefined {
  const isAnswer = /^\d{5}$/.test(status) && status !== StatusCode.NO_LOGIN
  return isAnswer ? message || refusals[status] || undefined : undefined
}
