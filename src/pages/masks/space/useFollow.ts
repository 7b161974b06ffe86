import { onScopeDispose, ref } from 'vue'
import { host } from '#host'
import { storeBackData } from '../../../core/navigation/backData'
import { confirmChange } from '../../../core/requests/confirmChange'
import { showOperationError } from '../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { text } from '../../../locales'
import { maskSpaceApi } from '../api'
import type { MaskSpace } from './useMaskSpace'

const TAP_PAUSE = 500
const REMARK_TIME = 400

export function useFollow({ owner, maskId }: Pick<MaskSpace, 'owner' | 'maskId'>) {
  /** 1 or -1 after the user has followed or unfollowed, until `fans` is updated. Otherwise 0. */
  const change = ref(0)
  const isAsking = ref(false)
  let isBusy = false
  let timer = 0
  onScopeDispose(() => window.clearTimeout(timer))

  async function setFollowed(on: boolean): Promise<void> {
    const requestedId = maskId.value
    const answer = await confirmChange(
      maskSpaceApi[on ? 'follow' : 'unfollow'](requestedId),
      () => maskSpaceApi.maskInfo(requestedId),
      ({ followed }) => followed === on,
    )
    if (answer.status !== '0') {
      showOperationError(answer)
      return
    }
    const user = owner.value
    if (!user || requestedId !== maskId.value) return
    user.followed = on
    change.value = on ? 1 : -1
    // The previous page may list the people whom the user follows: tell it about the change.
    void storeBackData(on ? 'follow' : 'unfollow')
    host.showToastMessage({ message: text(on ? 'mask.followSuccess' : 'mask.unfollowSuccess') })
    timer = window.setTimeout(() => {
      user.fans = (Number(user.fans) || 0) + change.value
      change.value = 0
    }, REMARK_TIME)
  }

  /** Ignores taps during the request and just after it, when the button has changed its meaning. */
  async function followOnce(on: boolean): Promise<void> {
    if (isBusy) return
    isBusy = true
    await withLoadingSign(setFollowed(on))
    window.setTimeout(() => {
      isBusy = false
    }, TAP_PAUSE)
  }

  function tap(): void {
    if (!owner.value?.followed) void followOnce(true)
    else if (!isBusy) isAsking.value = true
  }

  function answer(confirmed: boolean): void {
    isAsking.value = false
    if (confirmed && owner.value?.followed) void followOnce(false)
  }

  return { change, isAsking, tap, answer }
}
