import { afterEach, expect, test, vi } from 'vitest'
import { statusBarInset } from './statusBarInset'

afterEach(() => vi.unstubAllGlobals())

test.each([
  { phone: 'iPhone zeforaapp Version:9000000', told: { statusBarHeight: 132 }, inset: 44 },
  { phone: 'Android zeforaapp Version:9002000', told: { statusBarHeight: '90' }, inset: 30 },
  { phone: 'Android zeforaapp Version:9002001', told: { statusBarHeight: 90 }, inset: 90 },
  { phone: 'iPhone zeforaapp Version:9000000', told: { navHeight: 44 }, inset: 44 },
  { phone: 'iPhone zeforaapp Version:9000000', told: { navHeight: 0 }, inset: 20 },
])('$phone tells $told', ({ phone, told, inset }) => {
  vi.stubGlobal('devicePixelRatio', 3)
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(phone)
  expect(statusBarInset(told)).toBe(inset)
})
