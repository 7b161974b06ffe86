/** Why a page or list has no content to show; the empty text means that nothing is wrong. */
export type PermissionKind =
  '' | 'needlogin' | 'nopermission' | 'nodata' | 'del' | 'netWorkError' | 'timeout'
