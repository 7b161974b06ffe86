/*
 * Puts the row for reading storage before the shared basic permissions.
 */
import {
  basicPermissions,
  type PermissionRow,
} from '../../pages/settings/statements/androidPermissions'

export const androidPermissions: PermissionRow[] = [
  ['READ_EXTERNAL_STORAGE', '读取图片和文件', '上传图片、视频和附件'],
  ...basicPermissions,
]
