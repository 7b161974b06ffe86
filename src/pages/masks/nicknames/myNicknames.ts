import { ref } from 'vue'
import { host } from '#host'
import { nicknameApi } from '../../../core/api/nicknameApi'
import { StatusCode } from '../../../core/env'
import type { MyMasks, Nickname } from '../../../core/records'

export const myMasks = ref<Partial<MyMasks>>({})

export async function loadMyMasks(opensLogin = true) {
  const answer = await nicknameApi.getMyMaskList()
  if (answer.status === '0' && answer.data) myMasks.value = answer.data
  if (opensLogin && answer.status === StatusCode.NO_LOGIN) host.goLogin(false)
  return answer
}

/**
 * Reloads the nicknames to check whether a change was made although its request failed. Returns
 * undefined if they don't load.
 */
export async function isListed(
  matches: (entry: Nickname) => boolean,
): Promise<boolean | undefined> {
  const { status, data } = await loadMyMasks()
  return status === '0' ? Boolean(data?.nicknames?.some(matches)) : undefined
}
