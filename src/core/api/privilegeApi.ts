/*
 * Lists a user's privileges by state, changes or deletes a nickname at the cost of one, and asks
 * which functions are permitted.
 */
import type { FunctionPermission, Id, PermissionFunction, Privilege } from '../records'
import { deleteRequest, getRequest, postRequest, putRequest } from '../requests'
import { early } from '../requests/earlyRequests'

/**
 * Renaming and deleting share this URL and differ only in the HTTP method.
 */
const nickname = '/qzperson/app/user/v1/nickname'

export const privilegeApi = {
  // `params` comes after the spread, so it replaces any `params` of the early request, even when
  // undefined.
  getUnusedList: (params?: object) =>
    getRequest<Privilege[]>({ ...early.unusedPrivileges(), params }),
  getUsedList: (params?: object) =>
    getRequest<Privilege[]>({
      url: '/qzperson/app/user/v1/individual/privilege/used/list',
      params,
    }),
  getExpiredList: (params?: object) =>
    getRequest<Privilege[]>({
      url: '/qzperson/app/user/v1/individual/privilege/expired/list',
      params,
    }),

  /** Renaming or deleting a nickname uses up a privilege, which the user can use only once. */
  updateNickname: (data: { nicknameId: Id; nickname: string; userPrivilegeId: Id }) =>
    putRequest<null>({ url: nickname, data }),
  // The ids travel as `params`, not in a body as for renaming.
  deleteNickname: (params: { nicknameId: Id; userPrivilegeId: Id }) =>
    deleteRequest<null>({ url: nickname, params }),

  // The body is the bare array of names, not an object around it.
  getSpaceNodePermission: (names: PermissionFunction[]) =>
    postRequest<FunctionPermission[]>({
      url: '/qzperson/app/user/v1/base/function/permission/get',
      data: names,
    }),
}
