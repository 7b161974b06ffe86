import { ref } from 'vue'
import { host } from '#host'
import { nicknameApi } from '../../../core/api/nicknameApi'
import { StatusCode } from '../../../core/env'
import type { MyMasks, Nickname } from '../../../core/records'

/** All masks of the user; the older list stays while a newer one cannot be had. */
export const myMasks = ref<Partial<MyMasks>>({})

export async function loadMyMasks() {
  const answer = await nicknameApi.getMyMaskList()
  if (answer.status === '0' && answer.data) myMasks.value = answer.data
  if (answer.status === StatusCode.NO_LOGIN) host.goLogin(false)
  return answer
}

/**
 * What the service's list says after a failed change: an answer may get lost although the change
 * was made, and a second try is refused then. Nothing when the list cannot be had either.
 */
export async function isListed(isIt: (mine: Nickname) => boolean): Promise<boolean | undefined> {
  const { status, data } = await loadMyMasks()
  return status === '0' ? Boolean(data?.nicknames?.some(isIt)) : undefined
}
