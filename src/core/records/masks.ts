import type { Flag, Id, Millis, Numeric } from './basics'

/** Type of a mask in mask lists, list items, messages and search results. */
export type MaskKind = 'REALNAME' | 'ORGANIZATION' | 'NICKNAME'
/** Mask type in a post's author and in comments. 0: nickname; 1: organisation; 2: real name. */
export type MaskTypeNumber = 0 | 1 | 2
/** Type of the user's current mask. 1: public mask; 2: real name. */
export type CurrentMaskType = 1 | 2

/** A mask under which the user may write. */
export interface Mask {
  maskId: Id
  maskName: string
  maskType: MaskKind
  /** Replaces a missing `maskType`. */
  type?: MaskKind
  /** The services send the avatar in both fields, `maskAvatarUrl` and `avatarUrl`. */
  maskAvatarUrl: string
  avatarUrl: string
  communityPoints?: number
  civilizationPoints?: number
  /** Spelled "Point" in Nickname and MaskSpaceUser. */
  civilizationPointsLevel?: number
  /** 1: the user has already written in this post under the mask. */
  isUsed?: Flag
  /** 1: preselected. */
  isDefault?: Flag
}

/** A mask under which the user may write on message boards: a Mask with other field names. */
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

/** One of several nicknames that readers see as linked: one person wrote under all of them. */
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
  /** How many nicknames the user can still add. */
  actualNicknameCount: number
  /** Maximum length of a nickname in characters. */
  maskMaxLength: number
}

/** A right that the user can use once. */
export interface Privilege {
  /** Requests send it as `userPrivilegeId`. */
  id: Id
  privilegeId?: Id
  type: 'EDIT_NICKNAME' | 'DELETE_NICKNAME' | (string & {})
  name: string
  /** 0: usable. */
  status: Numeric
  endTime: Millis
}
