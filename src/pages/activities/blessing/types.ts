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

export type Gift = BlessingGift & Partial<Omit<BlessingImage, 'id'>>

/**
 * A card of the activity. The service sends most of these properties as a list of `fields`, which
 * `buildCards` converts.
 */
export interface ShownCard extends Partial<Omit<BlessingImage, 'id'>> {
  type: 0 | 1
  campaign?: string
  gifts: Gift[]
  appBackgroundId?: Id
  /** HTML in which markers stand for images. `renderCardContent` replaces them. */
  content?: string
  backgroundColor?: string
  color?: string
  /** Other than 0: the text determines the height of the card, not the background image. */
  displayName?: Numeric
  /** "0": picked up inside the company, "1": mailed, "0,1": the user chooses. */
  addressType?: Numeric
  maxGiftAppliedNumber?: Numeric
  /** "1": users can't change the sender, which is `sendName`. */
  fixedSendInfo?: Numeric
  sendName?: string
  sendMobile?: string
  predictTime?: Numeric
  /** JSON array of sample greetings, which users can insert into the form. */
  preBlessContent?: string
  formCard?: { backgroundColor?: string }
}

export type Application = GiftFeedback & { selectGifts?: Gift }

export type ActivityData = Partial<Omit<BlessingActivity, 'cards' | 'images' | 'giftFeedbacks'>>

/** One gift in the form. While `id` is empty, the form shows only a button to add the gift. */
export interface GiftRow extends Required<GiftAddress> {
  id: Id | number
  selectGifts?: Gift
  addressType: GiftAddressType
  blessContent: string
  /** Fields of the other address type, restored when the user switches back. */
  backups: { [type in GiftAddressType]?: Partial<GiftAddress> }
}
