/*
 * Reads and changes the user's masks, nicknames and avatars. Apart from the list of masks, which
 * `early` describes, the addresses share one base path.
 */
import type { Id, MyMasks, NicknameSetting } from '../records'
import { getRequest, postRequest, putRequest } from '../requests'
import { early } from '../requests/earlyRequests'

const nickname = '/qzperson/app/user/v1/nickname'

/** `avatarId` is the id that the service returns when the picture is uploaded. */
export const nicknameApi = {
  getMyMaskList: () => getRequest<MyMasks>(early.myMasks()),
  getMyMaskSetting: () => getRequest<NicknameSetting>({ url: `${nickname}/setting` }),
  addUserNick: (data: { nickname: string; avatarId: Id }) =>
    postRequest<null>({ url: nickname, data }),
  // Changes the picture of one existing nickname. The type allows 0 here as `avatarId`, which
  // `addUserNick` does not accept by its type.
  updateAvatar: (data: { nicknameId: Id; avatarId: Id | 0 }) =>
    putRequest<null>({ url: `${nickname}/avatar`, data }),
}
