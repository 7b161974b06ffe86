/*
 * Checks the gift form, builds the request from it and recognizes whether the service holds what
 * was sent. Rows without an id are skipped throughout. `isSaved` sends the stored applications
 * through the same `rowOf` and `buildGiftRequest` as the form, so both sides have the same shape.
 */
import type { BlessingActivity, GiftSubmitCard, Id } from '../../../core/records'
import type { GiftSubmitRequest } from './activityApi'
import { buildCards } from './cards'
import { fieldsOf, missingFields, rowOf } from './giftRows'
import { escapeSentText, isValidMobile } from './giftTexts'
import type { GiftRow } from './types'

export const BLESSING_LENGTH = 200
export const SUGGESTION_LENGTH = 500

export const isActive = ({ id }: GiftRow) => Boolean(id)

export function findFormProblem(
  rows: GiftRow[],
  suggestion = '',
): { row?: number; field: string } | undefined {
  // Remember each row's place before filtering, since the result must name its index in the whole
  // form.
  const active = rows.map((row, place) => ({ row, place })).filter(({ row }) => isActive(row))

  const noGift = active.find(({ row }) => !row.selectGifts)
  if (noGift) return { row: noGift.place, field: 'gift' }

  // Each check covers all rows before the next begins: a missing gift in the second row is
  // reported before a missing address in the first.
  for (const { row, place } of active) {
    const [missing] = missingFields(row)
    // Ids have no input field: return the field of the name that belongs to the id.
    if (missing) return { row: place, field: missing.replace(/Id$|Uuid$/, 'Name') }
  }
  for (const { row, place } of active)
    for (const field of ['recipientMobile', 'sendMobile'] as const)
      if (row[field] && !isValidMobile(row[field])) return { row: place, field }

  const long = active.find(({ row }) => row.blessContent.length > BLESSING_LENGTH)
  if (long) return { row: long.place, field: 'blessContent' }
  return suggestion.length > SUGGESTION_LENGTH ? { field: 'suggestion' } : undefined
}

export function buildGiftRequest(
  activityId: Id,
  rows: GiftRow[],
  suggestion = '',
): GiftSubmitRequest {
  const cards = rows.filter(isActive).map((row) => {
    const { selectGifts, addressType, blessContent } = row
    // Only fields of the current address type are sent; entries left over from the other type stay
    // behind.
    const address = fieldsOf(row).map((field) => [field, escapeSentText(row[field])])
    return {
      activityId,
      cardId: selectGifts?.cardId,
      giftId: selectGifts?.id,
      addressType,
      ...(addressType === 1 && { blessContent: escapeSentText(blessContent) }),
      ...Object.fromEntries(address),
    } as GiftSubmitCard
  })
  return { id: activityId, suggestion: escapeSentText(suggestion), cards }
}

export function isSaved(sent: GiftSubmitRequest, found: BlessingActivity): boolean {
  const rows = buildCards(found).applications.map(rowOf)
  const held = buildGiftRequest(sent.id, rows, found.suggestion)
  // The comparison as text also depends on the order of properties and cards. A different order
  // counts as not saved.
  return JSON.stringify(held) === JSON.stringify(sent)
}
