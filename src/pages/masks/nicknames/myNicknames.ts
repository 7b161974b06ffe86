import { ref } from 'vue'
import { host } from '#host'
import { nicknameApi } from '../../../core/api/nicknameApi'
import { StatusCode } from '../../../core/env'
import type { MyMasks, NicknameSetting } from '../../../core/records'
import { showOperationError } from '../../../core/requests/failureToasts'
import { text } from '../../../locales'

/** All masks of the user; the older list stays while a newer one cannot be had. */
export const myMasks = ref<Partial<MyMasks>>({})

export async function loadMyMasks() {
  const answer = await nicknameApi.getMyMaskList()
  if (answer.status === '0' && answer.data) myMasks.value = answer.data
  if (answer.status === StatusCode.NO_LOGIN) host.goLogin(false)
  return answer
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
