/*
 * Tests the rules of the gift activity without mounting a page: joining cards with images,
 * escaping and filtering text, address types, form validation, the request and dates. The form
 * tests share a chain of helpers: `openRows` sets up rows for an applicant, and `filled` takes the
 * first of them and completes it, so that each case states only what differs from a valid row.
 */
import { expect, test } from 'vitest'
import type { BlessingActivity, BlessingImage } from '../../../core/records'
import { buildCards, pictureHeight, renderCardContent } from './cards'
import { useGiftRows } from './giftRows'
import { escapeSentText, isValidMobile, stripEmoji } from './giftTexts'
import { formatActivityDate } from './kit'
import { formatMailContacts } from './mailContacts'
import { splitByWord } from './personText'
import { buildGiftRequest, findFormProblem } from './submitRules'
import type { Gift, GiftRow, ShownCard } from './types'

/**
 * The quotes in the URL test the escaping, and 420 / 750 gives the 56.00% expected below.
 */
const image = { id: '7', url: 'https://a.example/"x".png', width: 750, height: 420 }

test('cards and gifts get the image with their image id, and applications their chosen gift', () => {
  // The second gift names image 8 and the second application gift 5. Neither exists, so both must
  // come out without a match instead of failing.
  const activity = {
    images: [image],
    cards: [
      { type: 0, fields: [{ key: 'app_background_id', value: '7' }] },
      {
        type: 1,
        fields: [{ key: 'max_gift_applied_number', value: 2 }],
        gifts: [
          { id: '1', imageId: '7' },
          { id: '2', imageId: '8' },
        ],
      },
    ],
    giftFeedbacks: [
      { id: '9', giftId: '1' },
      { id: '10', giftId: '5' },
    ],
  }
  const { cards, applications } = buildCards(activity as unknown as BlessingActivity)
  expect(pictureHeight(cards[0])).toBe('56.00%')
  expect(cards[1]).toMatchObject({ type: 1, maxGiftAppliedNumber: 2 })
  // The gifts keep their own ids "1" and "2" although the image joined to them has the id "7".
  expect(cards[1].gifts.map(({ id, url }) => [id, url])).toEqual([
    ['1', image.url],
    ['2', undefined],
  ])
  expect(applications.map(({ selectGifts }) => selectGifts?.id)).toEqual(['1', undefined])
})

test('images in a card fit the page width, and their URLs are escaped', () => {
  const marker = (width: number) => `[img::::7:::| style="width:${width}px"::]`
  // With a page width of 390, the style width 2000 shrinks to 390 while 100 stays. Only the last
  // marker gets `lastImg="true"`.
  const html = renderCardContent(`${marker(2000)}和${marker(100)}`, [image] as BlessingImage[], 390)
  expect(html).toBe(
    '<img src="https://a.example/&quot;x&quot;.png" width="750" height="420" style="width:390px" lastImg="false">和' +
      '<img src="https://a.example/&quot;x&quot;.png" width="750" height="420" style="width:100px" lastImg="true">',
  )
})

// Emphasis tags survive while a single "<" or "&" is escaped. Missing input becomes an empty text.
test.each([
  ['a < b & <em>c</em>', 'a &lt; b &amp; <em>c</em>'],
  [' x ', 'x'],
  [undefined, ''],
])('%s is sent as "%s"', (typed, sent) => {
  expect(escapeSentText(typed)).toBe(sent)
})

// The keycap 1 disappears completely but the plain digit 2 stays. Signs that are common in
// addresses, such as Ⅱ, ③, → and ★, must not be taken for emojis.
test.each([
  ['祝😀你©平安™', '祝你平安'],
  ['1️⃣ abc 2', ' abc 2'],
  ['爱你❤️👨‍👩‍👧🇨🇳', '爱你'],
  ['软件园Ⅱ期③号楼→B座 ≥2层 ★', '软件园Ⅱ期③号楼→B座 ≥2层 ★'],
])('%s without emojis is "%s"', (typed, kept) => {
  expect(stripEmoji(typed)).toBe(kept)
})

test.each([
  ['13800000000', true],
  ['12800000000', false],
  ['1380000000', false],
])('%s is a mobile number: %s', (value, isValid) => {
  expect(isValidMobile(value)).toBe(isValid)
})

test('contacts for a pickup are listed with their name, if known, and account', () => {
  const contacts = [{ name: '小李', k7account: 'l001' }, { k7account: 'w002' }]
  expect(formatMailContacts(true, contacts)).toBe('，信函科接口人为小李 l001、w002')
  expect(formatMailContacts(false, contacts)).toBe('')
})

test('search hits are highlighted in upper and lower case, and "(" is no special character', () => {
  const hits = (word: string) =>
    splitByWord('Olive (Tree) ol', word)
      .filter(({ isHit }) => isHit)
      .map(({ piece }) => piece)
  // The pieces keep the case of the searched text, not that of the search word.
  expect(hits('OL')).toEqual(['Ol', 'ol'])
  expect(hits('(')).toEqual(['('])
})

const applicant = { userName: '林晓舟', employeeNumber: '001', uuid: 'u1', mobile: '13800000000' }
/**
 * By default both address types are allowed, mail is the one selected first, and there are at most
 * two gifts. Each call creates new rows, so tests cannot affect one another.
 */
const openRows = (card: Partial<ShownCard> = {}) => {
  const form = { type: 1, gifts: [], addressType: '0,1', maxGiftAppliedNumber: '2', ...card }
  const rows = useGiftRows(
    () => form as ShownCard,
    () => applicant,
  )
  rows.setUpRows([], true)
  return rows
}

test('switching back to an address type restores what was typed there', () => {
  const { giftRows, switchAddressType } = openRows()
  const [row] = giftRows.value
  // Without earlier applications the form starts with as many rows as gifts are allowed, here 2,
  // and the sender is the applicant.
  expect([row.sendName, giftRows.value.length]).toEqual(['林晓舟', 2])
  row.recipientName = '妈妈'
  switchAddressType(row, 0)
  // A pickup starts with the applicant as recipient, with name and number in one text.
  expect([row.recipientName, row.recipientUuid]).toEqual(['林晓舟 001', 'u1'])
  // Back at mail, the typed recipient returns instead of the pickup's, and the sender's number is
  // still filled in.
  switchAddressType(row, 1)
  expect([row.recipientName, row.sendMobile]).toEqual(['妈妈', '13800000000'])
})

test('if gifts can only be picked up, new rows have that address type', () => {
  expect(openRows({ addressType: '0' }).giftRows.value[0].addressType).toBe(0)
})

const gift = { id: 'g', cardId: 'c' } as Gift
/**
 * `changes` is spread last, so a case can empty or replace any field of the complete row.
 */
const filled = (changes: Partial<GiftRow> = {}): GiftRow => {
  const [row] = openRows().giftRows.value
  const place = { l1LocationId: '1', l1LocationName: 'x', l2LocationId: '2', l2LocationName: 'x' }
  const mail = { l3LocationId: '3', l3LocationName: 'x', recipientAddress: 'x', recipientName: 'x' }
  const recipientMobile = '13900000000'
  return { ...row, ...place, ...mail, recipientMobile, selectGifts: gift, ...changes }
}

// Rows are counted from 0, and an unused row is skipped. The greeting may have exactly 200
// letters, so 201 is the first length that fails.
test.each([
  ['all filled in', [filled()], undefined],
  ['an unused row', [filled(), filled({ id: '', selectGifts: undefined })], undefined],
  ['no gift', [filled(), filled({ selectGifts: undefined })], { row: 1, field: 'gift' }],
  ['no city', [filled({ l2LocationId: '' })], { row: 0, field: 'l2LocationName' }],
  ['a wrong number', [filled({ sendMobile: '123' })], { row: 0, field: 'sendMobile' }],
  ['200 letters', [filled({ blessContent: '福'.repeat(200) })], undefined],
  ['201 letters', [filled({ blessContent: '福'.repeat(201) })], { row: 0, field: 'blessContent' }],
])('the first problem of a gift form with %s is %o', (_, rows, problem) => {
  expect(findFormProblem(rows)).toEqual(problem)
})

test('the request contains only added gifts, with the fields of their address type', () => {
  // The first row has a gift but an empty id, which marks it as not added, so only the second is
  // sent.
  const rows = [filled({ id: '' }), filled({ addressType: 0, recipientUuid: 'u2' })]
  const { cards } = buildGiftRequest('8801', rows, '')
  expect(cards).toHaveLength(1)
  expect(cards[0]).toMatchObject({ giftId: 'g', cardId: 'c', addressType: 0, recipientUuid: 'u2' })
  // The greeting belongs to mail only, so a pickup must not send it even if the row contains one.
  expect(cards[0]).not.toHaveProperty('blessContent')
})

// Beijing is eight hours ahead of UTC, so 16:00 UTC is midnight there and the next day begins.
test.each([
  ['2025-01-04T15:59:59Z', '2025年01月04日'],
  ['2025-01-04T16:00:00Z', '2025年01月05日'],
])('%s is shown as %s, the date in Beijing, in every time zone', (time, date) => {
  expect(formatActivityDate(Date.parse(time))).toBe(date)
})
