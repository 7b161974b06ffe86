import { host } from '#host'
import { nicknameApi } from '../../../core/api/nicknameApi'
import { StatusCode } from '../../../core/env'
import type { NicknameSetting } from '../../../core/records'
import { showOperationError } from '../../../core/requests/failureToasts'
import { text } from '../../../locales'

/**
 * Number of nicknames that the user can still add. The pages for older apps (`src/legacy`) read
 * `actualNicknameCount` as the number in use, so they replace `left`.
 */
export const nicknameSlots = {
  left: ({ actualNicknameCount }: NicknameSetting): number => actualNicknameCount,
}

export async function loadNicknameLimits(): Promise<NicknameSetting | undefined> {
  const answer = await nicknameApi.getMyMaskSetting()
  if (answer.status === '0') return answer.data
  if (answer.status === StatusCode.NO_LOGIN) host.goLogin(false)
  else if (answer.status === StatusCode.NO_PERMISSION)
    host.showToastMessage({ message: text('privilege.noPermission') })
  else showOperationError(answer)
  return undefined
}
