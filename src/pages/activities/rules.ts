import type { GiftAddressType } from '../../core/records'
import type { ShownCard } from './blessing/types'

export interface ActivityRules {
  /** The enrolment form keeps its button after the deadline, and the service tells what is wrong. */
  keepsEndedButton: boolean
  /** The text of a campaign's card may have a colour of its own. */
  colorsCardText: boolean
  /** Gifts go out under the card's sender, whoever applies. */
  hasFixedSender(card: ShownCard): boolean
  addressTypes(card: ShownCard): GiftAddressType[]
  /** Which of the ready-made blessings comes at this turn, counted from 0. */
  blessingPlace(turn: number, count: number): number
  /** A form without gifts can be sent, which withdraws the application. */
  takesEmptyForm: boolean
  /** Who waits for a gift inside the company reads whom to ask. */
  namesMailContacts: boolean
}

export const activityRules: ActivityRules = {
  keepsEndedButton: false,
  colorsCardText: false,
  hasFixedSender: ({ fixedSendInfo }) => String(fixedSendInfo) === '1',
  addressTypes: ({ addressType = '1' }) =>
    String(addressType)
      .split(',')
      .map((type) => (Number(type) === 0 ? 0 : 1)),
  blessingPlace: (turn, count) => turn % count,
  takesEmptyForm: true,
  namesMailContacts: true,
}
