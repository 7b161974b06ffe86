import type { Flag, Id } from './basics'
import type { CurrentMaskType, Mask } from './masks'

export interface AppConfig {
  /** Monitoring settings; appKeys maps an environment to its app key. */
  oxmConfig?: { env: string; appKeys: Record<string, string> }
  commonConfig: { sensorsUrl?: string; defaultLanguage?: 'zh_CN' | 'en_US' }
}

export interface UserInfo {
  /** Without userId and without currentMask.maskId the user is a guest. */
  userId: Id
  userNumber: string
  /** Present when the record itself describes the current mask. */
  maskId?: Id
  currentMask: CurrentMask
  maskList: Mask[]
  pubUserMaskList: Mask[]
  trueMaskInfo?: { truename: string }
  community: string
  logo: { iconImageInfo: { url: string }; webImageInfo: { url: string } }
  /** Banned from writing. */
  estop: Flag
  employeeType: string
  isAdmin: Flag
  isMng: Flag
  allowGallery: Flag
  isMngAdmin: boolean
  /** Address of the operations site. */
  mngUrl?: string
  sensorsDistinctId: string
  /** Seconds; must be a number. Above 120 the record is asked for again at this interval. */
  refreshLoginTime: number
  is_work_day: Flag
  /** 1: content stays hidden until the user has read the rules. */
  needAlertRegulation: Flag
  /** Its fields are laid over those of the record. */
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
