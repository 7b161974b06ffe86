/** Kinds of an empty or failed page; the empty text means that nothing is wrong. */
export type PermissionKind =
  '' | 'needlogin' | 'nopermission' | 'nodata' | 'del' | 'netWorkError' | 'timeout'
