import { early } from '../earlyRequests'
import type { MyMasks } from '../records'
import { getRequest } from '../requests'

export const nicknameApi = {
  getMyMaskList: () => getRequest<MyMasks>(early.myMasks()),
}
