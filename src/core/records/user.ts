import type { Flag, Id } from './basics'
import type { CurrentMaskType, Mask } from './masks'

export interface AppConfig {
  /** Monitoring settings; `appKeys` contains the app key of each environment. */
  oxmConfig?: { env: string; appKeys: Record<string, string> }
  commonConfig: { sensorsUrl?: string; defaultLanguage?: 'zh_CN' | 'en_US' }
}

export interface UserInfo {
  /** Guests have neither this id nor a `maskId`, here or in `currentMask`. */
  userId: Id
  userNumber: string
  /**
   * A mask is a name under which the user writes. Some responses have no `currentMask`, but its
   * fields directly in this record.
   */
  maskId?: Id
  currentMask: CurrentMask
  maskList: Mask[]
  pubUserMaskList: Mask[]
  trueMaskInfo?: { truename: string }
  community: string
  logo: { iconImageInfo: { url: string }; webImageInfo: { url: string } }
  /** 1: the user is banned from writing. */
  estop: Flag
  employeeType: string
  isAdmin: Flag
  isMng: Flag
  allowGallery: Flag
  isMngAdmin: boolean
  /** Address of the site on which moderators manage the community. */
  mngUrl?: string
  sensorsDistinctId: string
  /** Interval in seconds at which the client reloads this record. 120 or less turns this off. */
  refreshLoginTime: number
  is_work_day: Flag
  /** 1: the user has not read the community's rules yet. */
  needAlertRegulation: Flag
  /** More fields of this record. They overwrite the ones outside of `userInfo`. */
  userInfo?: Partial<Omit<UserInfo, 'userInfo'>>
}

export interface CurrentMask {
  maskId: Id
  maskName: string
  maskType: CurrentMaskType
  avatarUrl?: string
  avatarId?: Id
  communityPoints?: number
  civilizationPoints?: number
  civilizationPointLevel?: number
}
