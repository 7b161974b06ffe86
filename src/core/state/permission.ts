/** Why a page or list shows no content. Empty: no problem. */
export type PermissionKind =
  '' | 'needlogin' | 'nopermission' | 'nodata' | 'del' | 'netWorkError' | 'timeout'
