/*
 * Fetches the user's details, the app's configuration and the list of mask names, none of which
 * take arguments.
 */
import type { AppConfig, Mask, UserInfo } from '../records'
import { getRequest } from '../requests'

export const userApi = {
  getUserInfo: () => getRequest<UserInfo>({ url: '/qzperson/app/user/v1/users/info' }),
  getConfig: () => getRequest<AppConfig>({ url: '/qzapi/app/user/v1/configuration' }),
  getMaskNameList: () => getRequest<Mask[]>({ url: '/qzperson/app/user/v1/maskname/list' }),
}
