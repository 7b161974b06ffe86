import type { GiftAddressType } from '../../core/records'
import type { ShownCard } from './blessing/types'

/** What differs in the pages for older apps. Their build uses another file as `#activityRules`. */
export interface ActivityRules {
  /** Shows the submit button even after the deadline. The service then returns an error message. */
  showsButtonAfterDeadline: boolean
  colorsCardText: boolean
  hasFixedSender(card: ShownCard): boolean
  addressTypes(card: ShownCard): GiftAddressType[]
  /** Index of the sample greeting to insert next. `turn` counts those that were inserted before. */
  sampleTextIndex(turn: number, count: number): number
  /** Users can submit a form without gifts, which withdraws their application. */
  allowsEmptyForm: boolean
  /** Names the contacts in the company's mail room, where colleagues pick up their gifts. */
  namesMailContacts: boolean
}

export const activityRules: ActivityRules = {
  showsButtonAfterDeadline: false,
  colorsCardText: false,
  hasFixedSender: ({ fixedSendInfo }) => String(fixedSendInfo) === '1',
  addressTypes: ({ addressType = '1' }) =>
    String(addressType)
      .split(',')
      .map((type) => (Number(type) === 0 ? 0 : 1)),
  sampleTextIndex: (turn, count) => turn % count,
  allowsEmptyForm: true,
  namesMailContacts: true,
}
