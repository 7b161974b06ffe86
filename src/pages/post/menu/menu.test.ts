/*
 * Checks which entries the post menu offers to users and to moderators, and how it runs a tapped
 * entry. Each case describes a post and the labels expected for it. The clock is faked, so the
 * rules about today and the delays give the same result on every run.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { currentTopicPlayer } from '../../../content/player/players'
import type { QzPlayer } from '../../../content/player/types'
import { isPreview, topic, topicFields } from '../../../core/post'
import type { Post, PostField } from '../../../core/records'
import { hasLoaded, isGuest } from '../../../core/state/session'
import { runPostMenuItem } from './menuState'
import { listModeratorEntries } from './moderatorEntries'
import { listUserEntries } from './userEntries'

// Vitest moves this call above the imports, so the menu's modules get these two stubs in place of
// the real comments code.
vi.mock('../../comments', () => ({ loadComments: vi.fn(), scrollToCommentArea: vi.fn() }))

// Late in the evening, so that an hour ago is still today.
vi.useFakeTimers({ now: new Date(2026, 4, 6, 22) })
const HOUR = 3600_000
/**
 * This is the faked time, so it must be read after the timers are set. An hour earlier is 21:00 on
 * the same day; 24 hours earlier is the day before.
 */
const now = Date.now()

// These refs are shared by all tests. A player left over, for example, would add 清晰度 and 倍速播放 to a
// later user menu.
afterEach(() => {
  currentTopicPlayer.value = null
  topicFields.value = []
  isPreview.value = false
})

/**
 * Marks a classified ad. In the expected menus it removes 只看楼主 for users and 巡楼 for moderators.
 */
const windowField = { fieldType: 'SECTION_TITLE' } as PostField
/**
 * Marks a job offer, for which the author, but not a reader, gets 结束本次招聘.
 */
const jobField = { fieldType: 'POSITION_CODE' } as PostField

interface Case {
  name: string
  post: Partial<Post>
  fields?: PostField[]
  shown: string
}

/**
 * Sets the shared post and its fields before building the list, then joins the visible labels. As
 * the result is one string, a test also fails on a wrong order or an extra entry.
 */
const labels = (list: typeof listUserEntries, { post, fields = [] }: Case) => {
  // The post is three days old by default, so that it does not count as posted today; a case can
  // override each of these values.
  topic.value = { uuid: '1', creationDate: now - 72 * HOUR, ...post } as Post
  topicFields.value = fields
  return list(topic.value)
    .filter(({ isShow }) => isShow)
    .map(({ label }) => label)
    .join(' ')
}

/**
 * Despite the name, these are the flags of an author's own post, without any moderator
 * permissions.
 */
const adminPost = { isSelf: 1, isFinish: 1, isSharable: 1 } as const
test.each<Case>([
  {
    name: 'readers',
    post: { isReport: 1, isSharable: 1, allowFavorite: 1 },
    shown: '只看楼主 收藏 分享 复制链接 举报 字体大小',
  },
  {
    name: 'an archived post',
    post: { allowFavorite: 1, delSunsetStatus: 2 },
    shown: '只看楼主 字体大小',
  },
  {
    name: 'the author',
    post: { isSelf: 1, isReport: 1, isRequestDeletion: 1 },
    shown: '只看楼主 申请删除 字体大小',
  },
  {
    name: 'the author of a job offer',
    post: { isSelf: 1 },
    fields: [jobField],
    shown: '只看楼主 字体大小 结束本次招聘',
  },
  { name: 'readers of a job offer', post: {}, fields: [jobField], shown: '只看楼主 字体大小' },
  {
    name: 'the author of a classified ad',
    post: adminPost,
    fields: [windowField],
    shown: '复制链接 字体大小 结束 顶帖',
  },
  {
    name: 'an ad that was bumped today (date in seconds)',
    post: { ...adminPost, lastCommentDate: Math.floor((now - HOUR) / 1000) },
    fields: [windowField],
    shown: '复制链接 字体大小 结束 已顶帖',
  },
  {
    name: 'an ad that was bumped yesterday',
    post: { ...adminPost, lastCommentDate: now - 24 * HOUR },
    fields: [windowField],
    shown: '复制链接 字体大小 结束 顶帖',
  },
  {
    name: 'an expired ad',
    post: { ...adminPost, expireStatus: 2, isRepublish: 1 },
    fields: [windowField],
    shown: '复制链接 字体大小 重发',
  },
])('the menu for $name shows: $shown', (entry) => {
  // The cases for users assume a loaded session of somebody who is not a guest.
  isGuest.value = false
  hasLoaded.value = true
  expect(labels(listUserEntries, entry)).toBe(entry.shown)
})

test('the menu offers video quality and speed if the post has a video player', () => {
  // An empty object is enough, as the entries depend only on a player being there.
  currentTopicPlayer.value = {} as QzPlayer
  const entry = { name: '', post: {}, shown: '' }
  expect(labels(listUserEntries, entry)).toBe('只看楼主 字体大小 清晰度 倍速播放')
})

/**
 * For the switches, 0 does not mean forbidden: `top: 0` offers 置顶, `top: 1` offers 取消置顶, and a
 * missing value offers neither. `isSharable` works the other way round, so 1 offers 禁止分享 and 0
 * offers 恢复分享.
 */
const all = {
  allowRecommended: 1,
  guest: 0,
  allowTransfer: 1,
  allowDelete: 1,
  top: 0,
  copyWithWatermarks: 0,
  disableRanking: 0,
  allowTransferToReview: 1,
  isSharable: 1,
} as const
test.each<Case>([
  {
    name: 'all permissions',
    post: { permissions: all },
    shown: '推荐 游客不可见 转移版块 删除 置顶 禁拷有水印 禁热榜 转审核 禁止分享 巡楼',
  },
  {
    name: 'all switches changed',
    post: {
      watermark: 1,
      permissions: { guest: 1, top: 1, copyWithWatermarks: 1, disableRanking: 1, isSharable: 0 },
    },
    shown: '游客可见 取消置顶 取消禁拷有水印 取消禁热榜 恢复分享 巡楼',
  },
  {
    name: 'copying forbidden, but no watermark',
    post: { watermark: 2, permissions: { copyWithWatermarks: 2 } },
    shown: '禁拷有水印 巡楼',
  },
  {
    name: 'a post in a private group',
    post: {
      groupInfo: { groupType: 'PRIVATE' },
      permissions: { allowTransfer: 1, allowDelete: 1 },
    },
    shown: '删除 巡楼',
  },
  {
    name: 'a classified ad',
    post: { permissions: { guest: 0, top: 0 } },
    fields: [windowField],
    shown: '置顶',
  },
  { name: 'no permissions', post: {}, shown: '巡楼' },
])("the moderators' menu ($name) shows: $shown", (entry) => {
  // 巡楼 is expected even without any permissions, but not for a classified ad. In a private group
  // 转移版块 is missing although `allowTransfer` is set.
  expect(labels(listModeratorEntries, entry)).toBe(entry.shown)
})

test('only the first of two quick taps runs its action, after the menu has closed', () => {
  const [first, second] = [vi.fn(), vi.fn()]
  const item = { isShow: true, autotest: '', icon: '', label: '' }
  runPostMenuItem({ ...item, fn: first })
  vi.advanceTimersByTime(100)
  runPostMenuItem({ ...item, fn: second })
  // This is 100 + 249 = 349 ms after the first tap, and its action must still be waiting.
  vi.advanceTimersByTime(249)
  expect(first).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  // By 1349 ms the first action has run once. The second tap has neither replaced it nor been
  // queued behind it.
  expect(first).toHaveBeenCalledOnce()
  expect(second).not.toHaveBeenCalled()
})
