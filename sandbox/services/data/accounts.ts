import type { Id } from '../../../src/core/records'

export interface Account {
  key: string
  name: string
  /** Empty for a guest. */
  userId: Id
  userNumber: string
  /** Masks are the names under which a user writes. The first one is the default. */
  maskIds: Id[]
  moderates?: boolean
  /** The user's next post or comment leads to a ban from writing. */
  nearBan?: boolean
}

export const accounts: Account[] = [
  { key: 'guest', name: '游客', userId: '', userNumber: '', maskIds: [] },
  {
    key: 'staff',
    name: '林晓舟（员工）',
    userId: '900001',
    userNumber: '00380001',
    maskIds: ['2001', '4001', '4002'],
  },
  {
    key: 'moderator',
    name: '周以宁（版主）',
    userId: '900002',
    userNumber: '00380002',
    maskIds: ['2002', '3010', '4003'],
    moderates: true,
  },
  {
    key: 'org',
    name: '行政服务中心（组织）',
    userId: '900003',
    userNumber: '00380003',
    maskIds: ['3001', '2003'],
  },
  {
    key: 'banned',
    name: '冯时雨（即将禁言）',
    userId: '900004',
    userNumber: '00380004',
    maskIds: ['2026', '4026'],
    nearBan: true,
  },
]
