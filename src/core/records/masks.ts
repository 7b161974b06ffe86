import type { Flag, Id, Millis, Numeric } from './basics'

/** Kind of a mask in mask lists, list items, messages and search results. */
export type MaskKind = 'REALNAME' | 'ORGANIZATION' | 'NICKNAME'
/** Kind of a mask in a post's author and in comments: 0 nickname, 1 organisation, 2 real name. */
export type MaskTypeNumber = 0 | 1 | 2
/** Kind of the user's current mask: 1 public mask, 2 real name. */
export type CurrentMaskType = 1 | 2

/** A mask the user may write under. */
export interface Mask {
  maskId: Id
  maskName: string
  maskType: MaskKind
  /** The same; read where maskType is missing. */
  type?: MaskKind
  /** The picture, under both names: choosers read the first, pickers the second. */
  maskAvatarUrl: string
  avatarUrl: string
  communityPoints?: number
  civilizationPoints?: number
  /** "Points" here, "Point" in Nickname and MaskSpaceUser. */
  civilizationPointsLevel?: number
  /** Already used on the post in question. */
  isUsed?: Flag
  /** 1: preselected. */
  isDefault?: Flag
}

/** A mask the user may write under on message boards: the same under other names. */
export interface BoardMask {
  id: Id
  name: string
  type: MaskKind
  avatarUrl: string
  communityPoints: number
  civilizationPoints: number
  civilizationPointsLevel: number
}

export interface BoardMasks {
  recentlyUsedMaskId: Id
  masknames: BoardMask[]
}

export interface MaskRecord {
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
}

export interface MaskSearchItem {
  maskId: Id
  maskName: string
  avatarUrl: string
}

/** One of several nicknames that are shown as belonging to one writer. */
export interface MaskString {
  maskId: Id
  maskName: string
}

export interface Medal {
  id: Id
  image: string
}

export interface MaskProperties {
  maskId: Id
  maskName: string
  avatarUrl: string
  /** Empty for nicknames. */
  type: 'REALNAME' | 'ORGANIZATION' | ''
  isOwner: Flag
  isGuest: Flag
  medals: Medal[]
}

/** The owner of a mask's public page. */
export interface MaskSpaceUser {
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
  followed: boolean
  fans: number
  communityPoints: number
  civilizationPoints: number
  civilizationPointLevel: Numeric
  medals: Medal[]
  organizationDepartmentName?: string
  introduction?: string
}

export type PermissionFunction =
  'WRITE_MESSAGE' | 'REPORT' | 'FOLLOW' | 'DELETE_APPLY_MESSAGE' | 'CREATE_MASKNAME'

export interface FunctionPermission {
  func: PermissionFunction
  allow: boolean
}

export interface Nickname {
  maskId: Id
  maskName: string
  avatarUrl: string
  type?: string
  /** "TO_BE_REVIEWED" while the name waits for review. */
  status?: string
  /** "TO_BE_REVIEWED" while the picture waits for review. */
  avatarStatus?: string
  communityPoints: number
  civilizationPoints: number
  civilizationPointLevel: number
}

export interface MyMasks {
  realname: Nickname
  nicknames: Nickname[]
  organizations: Nickname[]
  nicknameMaxCount: number
}

export interface NicknameSetting {
  maxNicknameCount: number
  /** How many may still be added. */
  actualNicknameCount: number
  /** Characters. */
  maskMaxLength: number
}

/** A right that can be spent once. */
export interface Privilege {
  /** Sent back as userPrivilegeId. */
  id: Id
  privilegeId?: Id
  type: 'EDIT_NICKNAME' | 'DELETE_NICKNAME' | (string & {})
  name: string
  /** 0: usable. */
  status: Numeric
  endTime: Millis
}
