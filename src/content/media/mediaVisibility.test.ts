/*
 * Checks who sees a picture or video in each review status: other readers, the author or a
 * moderator.
 */
import { expect, test, vi } from 'vitest'
import type { Post } from '../../core/records'
import { isMediaVisible } from './mediaVisibility'

/**
 * The mock replaces the module behind `core/post`, from which the tested code imports the flag.
 */
const admin = vi.hoisted(() => ({ value: false }))
vi.mock('../../core/post/adminMode', () => ({ isAdminMode: admin }))

// The last case is the strictest: status 2 stays hidden even from an author who is a moderator.
test.each([
  { status: 1, isSelf: 0, isAdmin: false, shown: true },
  { status: 0, isSelf: 0, isAdmin: false, shown: false },
  { status: 0, isSelf: 1, isAdmin: false, shown: true },
  { status: 0, isSelf: 0, isAdmin: true, shown: true },
  { status: 2, isSelf: 1, isAdmin: true, shown: false },
] as const)('review status $status, author $isSelf, moderator $isAdmin: visible $shown', (one) => {
  admin.value = one.isAdmin
  expect(isMediaVisible(one.status, { isSelf: one.isSelf } as Post)).toBe(one.shown)
})
