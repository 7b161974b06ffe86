import type {
  BlessingActivity,
  BlessingGift,
  BlessingImage,
  GiftAddress,
  GiftAddressType,
  GiftFeedback,
  Id,
  Numeric,
} from '../../../core/records'

/** A gift with its picture. */
export type Gift = BlessingGift & Partial<Omit<BlessingImage, 'id'>>

/** A card as it is shown: its fields by name, its background picture merged into it. */
export interface ShownCard extends Partial<Omit<BlessingImage, 'id'>> {
  type: 0 | 1
  /** The activity's name. */
  campaign?: string
  gifts: Gift[]
  appBackgroundId?: Id
  /** HTML with markers for pictures. */
  content?: string
  backgroundColor?: string
  color?: string
  /** Other than 0: a card of text, as high as that. */
  displayName?: Numeric
  /** "0", "1" or "0,1". */
  addressType?: Numeric
  maxGiftAppliedNumber?: Numeric
  /** "1": gifts are sent by `sendName`, whoever applies. */
  fixedSendInfo?: Numeric
  sendName?: string
  sendMobile?: string
  predictTime?: Numeric
  /** JSON: ready-made blessings. */
  preBlessContent?: string
  formCard?: { backgroundColor?: string }
}

export type Application = GiftFeedback & { selectGifts?: Gift }

export type ActivityData = Partial<Omit<BlessingActivity, 'cards' | 'images' | 'giftFeedbacks'>>

/** One gift being applied for; without an `id` it is a free place. */
export interface GiftRow extends Required<GiftAddress> {
  id: Id | number
  selectGifts?: Gift
  addressType: GiftAddressType
  blessContent: string
  /** What the row held under the other type of address. */
  backups: { [type in GiftAddressType]?: Partial<GiftAddress> }
}
