import type { Flag, Id, Millis, Numeric } from './basics'

/**
 * A mask is a name under which a user writes: real name, organisation or nickname. Some services
 * send its type as this text, others as a `MaskTypeNumber`.
 */
export type MaskKind = 'REALNAME' | 'ORGANIZATION' | 'NICKNAME'
/** 0: nickname; 1: organisation; 2: real name. */
export type MaskTypeNumber = 0 | 1 | 2
/** Type of the mask that the user currently uses. 1: not the real name; 2: the real name. */
export type CurrentMaskType = 1 | 2

/** A mask under which the user may write. */
export interface Mask {
  maskId: Id
  maskName: string
  maskType: MaskKind
  /** Some services send this instead of `maskType`. */
  type?: MaskKind
  /** `maskAvatarUrl` and `avatarUrl` contain the same address. */
  maskAvatarUrl: string
  avatarUrl: string
  communityPoints?: number
  civilizationPoints?: number
  /** Nickname and MaskSpaceUser spell it without "s": `civilizationPointLevel`. */
  civilizationPointsLevel?: number
  /** 1: the user has already used this mask in the post that they are commenting on. */
  isUsed?: Flag
  /** 1: preselected for new posts and comments. */
  isDefault?: Flag
}

/** A mask for writing on message boards. Their service uses other field names than `Mask`. */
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

/** One of several nicknames of the same person in a post. A notice shows readers all of them. */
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

/** A mask, as shown on its public page. */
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
  /**
   * Current pages read it as the number of nicknames that the user can still add, pages for older
   * apps as the number in use. Change neither without a test on the real service.
   */
  actualNicknameCount: number
  maskMaxLength: number
}

/** A right that the user can use once, such as renaming a nickname. */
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
