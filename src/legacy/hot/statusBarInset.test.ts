/*
 * Checks the inset at a pixel ratio of 3: physical heights are divided, so 132 gives 44 and the
 * text '90' gives 30, while Android reports from version 9002001 on stay as they are. A record
 * without a usable height gives 20.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { statusBarInset } from './statusBarInset'

afterEach(() => vi.unstubAllGlobals())

test.each([
  { phone: 'iPhone zeforaapp Version:9000000', record: { statusBarHeight: 132 }, inset: 44 },
  { phone: 'Android zeforaapp Version:9002000', record: { statusBarHeight: '90' }, inset: 30 },
  { phone: 'Android zeforaapp Version:9002001', record: { statusBarHeight: 90 }, inset: 90 },
  { phone: 'iPhone zeforaapp Version:9000000', record: { navHeight: 44 }, inset: 44 },
  { phone: 'iPhone zeforaapp Version:9000000', record: { navHeight: 0 }, inset: 20 },
])('$phone with $record has an inset of $inset px', ({ phone, record, inset }) => {
  vi.stubGlobal('devicePixelRatio', 3)
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(phone)
  expect(statusBarInset(record)).toBe(inset)
})
