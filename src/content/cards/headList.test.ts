/*
 * Runs `mapHeadListEntry` on variants of one base entry and compares the resulting cards with the
 * fields that each case names.
 */
import { expect, test } from 'vitest'
import type { HeadListEntry } from '../../core/records'
import { mapHeadListEntry } from './headList'

/**
 * The base has one picture but no `imageType`, so each case has to supply one.
 */
const entry = (fields: Partial<HeadListEntry>) =>
  ({
    id: '1',
    isHide: '1',
    moduleName: '广场',
    type: 'post',
    imgUrl: ['a'],
    ...fields,
  }) as HeadListEntry

// In `fields`, `imageType` is the layout; in `card`, it is the picture count. Layout 4 with two
// URLs therefore becomes 2.
test.each([
  { name: 'picture only', fields: { imageType: 0 }, card: { onlyImg: true, imageType: 1 } },
  {
    name: 'several pictures',
    fields: { imageType: 4, imgUrl: ['a', 'b'] },
    card: { imageType: 2 },
  },
  {
    name: 'no picture',
    fields: { imageType: 0, imgUrl: [] },
    card: { onlyImg: false, imageType: 0 },
  },
  {
    name: 'video',
    fields: { imageType: 3, type: 'video', videoLength: '0:26' },
    card: { imageType: 0, video: { imgUrl: 'a', totalTime: '0:26' } },
  },
  {
    name: 'ended activity',
    fields: { imageType: 3, postType: 'activity', activity: { status: 3 } },
    card: { expireStatus: 2, imageType: 0, onlyImg: false },
  },
] as const)('a headline of kind $name becomes a card', ({ fields, card }) => {
  const mapped = mapHeadListEntry(entry(fields as Partial<HeadListEntry>))
  // `toMatchObject` ignores properties that a case doesn't list.
  expect(mapped).toMatchObject({ ...card, isHide: 1, publishSection: '广场' })
})
