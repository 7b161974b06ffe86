/*
 * Turns stored applications into form rows and keeps these rows while the user edits them.
 * `setUpRows` fills the list, and adding or removing a gift then changes a row in place, so
 * indexes stay stable. The address type of a row decides through `fieldsOf` which fields count.
 * Card and applicant are passed as functions, so defaults are read afresh whenever they are
 * needed.
 */
import { ref, watch } from 'vue'
import { activityRules } from '#activityRules'
import type { GiftAddress, GiftAddressType } from '../../../core/records'
import type { ActivityData, Application, GiftRow, ShownCard } from './types'

type AddressField = keyof GiftAddress

const places: AddressField[] = ['l1LocationId', 'l1LocationName', 'l2LocationId', 'l2LocationName']
/** Required fields for gifts that are picked up (0) or mailed (1), in the order of the form. */
const addressFields: { [type in GiftAddressType]: AddressField[] } = {
  0: [...places, 'recipientName', 'recipientUuid', 'recipientMobile'],
  1: [
    ...places,
    'l3LocationId',
    'l3LocationName',
    'recipientAddress',
    'recipientName',
    'recipientMobile',
    'sendName',
    'sendMobile',
  ],
}
export const fieldsOf = ({ addressType }: Pick<GiftRow, 'addressType'>) =>
  addressFields[addressType]

const emptyAddress = (): Required<GiftAddress> => ({
  l1LocationId: '',
  l1LocationName: '',
  l2LocationId: '',
  l2LocationName: '',
  l3LocationId: '',
  l3LocationName: '',
  recipientAddress: '',
  recipientName: '',
  recipientUuid: '',
  recipientMobile: '',
  sendName: '',
  sendMobile: '',
})
const emptyRow = (): GiftRow => ({
  ...emptyAddress(),
  id: '',
  addressType: 1,
  blessContent: '',
  backups: {},
})

export const missingFields = (row: GiftRow): AddressField[] =>
  fieldsOf(row).filter((field) => !row[field])

export function rowOf(application: Application): GiftRow {
  // Start from a full row, so that fields the service left out are empty strings instead of
  // undefined.
  const row = emptyRow()
  for (const field of Object.keys(emptyAddress()) as AddressField[])
    row[field] = application[field] ?? ''
  const { id, selectGifts, addressType, blessContent } = application
  return {
    ...row,
    id,
    selectGifts,
    addressType: Number(addressType) === 0 ? 0 : 1,
    blessContent: blessContent ?? '',
  }
}

/** True while the program itself changes fields. Input is stored only after a user's edit. */
export let isCorrecting = false
/**
 * The flag covers only what `change` does before it returns, so `change` must not be asynchronous.
 */
export function correct(change: () => void): void {
  isCorrecting = true
  change()
  isCorrecting = false
}

export function useGiftRows(card: () => ShownCard, applicant: () => ActivityData) {
  const giftRows = ref<GiftRow[]>([])

  function defaults(type: GiftAddressType): Partial<GiftAddress> {
    const { userName = '', employeeNumber = '', uuid = '', mobile = '' } = applicant()
    const { sendName = '', sendMobile = '' } = card()
    if (type === 0)
      return {
        recipientName: `${userName} ${employeeNumber}`.trim(),
        recipientUuid: uuid,
        recipientMobile: mobile,
      }
    return activityRules.hasFixedSender(card())
      ? { sendName, sendMobile }
      : { sendName: userName, sendMobile: mobile }
  }

  // The applicant's current name loads after the form: replace the old name if it is unedited.
  watch(
    () => [defaults(0), defaults(1)],
    (now, before) =>
      correct(() => {
        for (const row of giftRows.value) {
          // Only new rows have a number as id. Applications from the service keep their fields.
          if (typeof row.id !== 'number') continue
          // `before` and `now` are ordered by address type, so the type serves as index. A field
          // without a default is undefined there and never equals the text in the row.
          const old = before[row.addressType]
          for (const field of fieldsOf(row))
            if (row[field] === old[field]) row[field] = now[row.addressType][field] ?? ''
        }
      }),
  )

  function setUpRows(applications: Application[], addsFirst: boolean): void {
    const rows = applications.map(rowOf)
    // A missing or unreadable maximum gives one row, "3" gives three. Applications beyond the
    // maximum keep their rows.
    const size = Math.max(1, Number(card().maxGiftAppliedNumber) || 0)
    while (rows.length < size) rows.push(emptyRow())
    giftRows.value = rows
    // Needs the list assigned above. It does nothing if the first row already holds an
    // application.
    if (addsFirst) addGiftRow(0)
  }

  function addGiftRow(index: number): void {
    if (giftRows.value[index].id) return
    const types = activityRules.addressTypes(card())
    const addressType = types.includes(1) ? 1 : types[0]
    // The id starts with 1, because 0 would count as an empty row. Replacing the row also drops
    // entries and backups left from a removed gift.
    giftRows.value[index] = {
      ...emptyRow(),
      ...defaults(addressType),
      id: index + 1,
      addressType,
    }
  }

  function removeGiftRow(index: number): void {
    // Only the id is cleared: taking the row out would shift the indexes of the rows after it.
    giftRows.value[index].id = ''
  }

  function switchAddressType(row: GiftRow, type: GiftAddressType): void {
    if (row.addressType === type) return
    const backup: Partial<GiftAddress> = {}
    // Save before the type changes, because `fieldsOf` depends on it.
    for (const field of fieldsOf(row)) backup[field] = row[field]
    row.backups[row.addressType] = backup
    const restored = row.backups[type] ?? {}
    const prefilled = defaults(type)
    row.addressType = type
    // Fields that both types share are replaced too. A field that was empty in the backup gets its
    // default again.
    for (const field of fieldsOf(row)) row[field] = restored[field] || prefilled[field] || ''
  }

  function copyPreviousAddress(index: number): void {
    const row = giftRows.value[index]
    const previous = giftRows.value[index - 1]
    // Switch first: this backs up the row's own entries if the types differ, and the copied fields
    // then fit the type. `index` must be at least 1.
    switchAddressType(row, previous.addressType)
    for (const field of fieldsOf(previous)) row[field] = previous[field]
    if (previous.addressType === 1) row.blessContent = previous.blessContent
  }

  return {
    giftRows,
    setUpRows,
    addGiftRow,
    removeGiftRow,
    switchAddressType,
    copyPreviousAddress,
  }
}
