import { expect, test } from 'vitest'
import { activityRules } from './activityRules'

const own = { type: 1 as const, gifts: [] }

test.each([
  { name: '新春送祝福2027', card: { ...own, sendName: '工会' }, isFixed: false, types: [0, 1] },
  { name: '中秋送礼', card: { ...own, sendName: '工会' }, isFixed: true, types: [1] },
  { name: '中秋送礼', card: { ...own, addressType: '0,1' }, isFixed: false, types: [0, 1] },
])('who sends the gifts of $name, and where to', ({ name, card, isFixed, types }) => {
  const shown = { ...card, campaign: name }
  expect(activityRules.hasFixedSender(shown)).toBe(isFixed)
  expect(activityRules.addressTypes(shown)).toEqual(types)
})
