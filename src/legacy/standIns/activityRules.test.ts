/*
 * Checks how a campaign's name and the card's own fields together decide the gift form's sender
 * and address types.
 */
import { expect, test } from 'vitest'
import { activityRules } from './activityRules'

const base = { type: 1 as const, gifts: [] }

test.each([
  { name: '新春送祝福2027', card: { ...base, sendName: '工会' }, isFixed: false, types: [0, 1] },
  { name: '中秋送礼', card: { ...base, sendName: '工会' }, isFixed: true, types: [1] },
  { name: '中秋送礼', card: { ...base, addressType: '0,1' }, isFixed: false, types: [0, 1] },
])(
  'gift form of "$name": fixed sender: $isFixed, offered address types: $types',
  ({ name, card, isFixed, types }) => {
    // The rules find the campaign in the card itself. "新春送祝福2027" contains the name they look for,
    // so "工会" isn't fixed there.
    const shown = { ...card, campaign: name }
    expect(activityRules.hasFixedSender(shown)).toBe(isFixed)
    expect(activityRules.addressTypes(shown)).toEqual(types)
  },
)
