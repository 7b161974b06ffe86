import type { Id, Numeric } from './basics'

/** The enrolment form in a post. The services spell some of its fields "enrole". */
export interface EnrollmentActivity {
  /** Null if the activity has no questions. */
  properties: EnrollmentProperty[] | null
  /** Deadline in milliseconds since 1970; 0 or empty: no deadline. */
  enroleLimitTime?: Numeric
  /** Maximum number of participants; 0 or empty: no limit. */
  enroleLimitNumber?: number | ''
  enrolledNumber: number
  isEnrolled: boolean
  remainingNumber?: number
}

export interface EnrollmentProperty {
  id: Id
  propertiesType:
    | 'TEXT'
    | 'NAME'
    | 'EMPLOYEE_NUMBER'
    | 'NUMBER'
    | 'DATE'
    | 'RADIO_BUTTON'
    | 'CHECKBOX'
    | 'JOIN_NUMBER'
  propertiesName: string
  propertiesDesc: string
  /** What the user has entered, or the names of the chosen `options`, joined by ",". */
  propertiesValue?: string
  options?: { id: Id; optionName: string }[]
}

export interface EnrollAnswer {
  activityPropertiesId: Id
  /** What the user has entered, or the ids of the chosen options, joined by ",". */
  propertiesValue: Numeric
}

/** Campaign in which users apply for gifts. Those sent by mail can have a greeting ("blessing"). */
export interface BlessingActivity {
  /** status: 1 not started, 2 open, 3 ended. Times: milliseconds. */
  activity: { id: Id; name: string; status: 1 | 2 | 3; startTime: Numeric; endTime: Numeric }
  cards: BlessingCard[]
  images: BlessingImage[]
  /** The gifts that the user has already applied for. */
  giftFeedbacks: GiftFeedback[]
  userName: string
  employeeNumber: string
  uuid: Id
  mobile: string
  suggestion: string
  showConnectUser: boolean
  formCard?: { backgroundColor?: string }
}

export interface BlessingCard {
  /** 0: picture and text; 1: form for applying for gifts. */
  type: 0 | 1
  fields: CardField[]
  gifts?: BlessingGift[]
}

/**
 * One setting of a card. The service spells `key` with underscores or in camel case.
 * - Cards with picture and text: app_background_id, content (HTML in which [img::::ID:::…] stands
 *   for a picture), background_color, color, display_name (0: the card is as high as its picture;
 *   other values: as high as its text).
 * - Forms: app_background_id, background_color, address_type (the offered values of
 *   GiftAddressType: "0", "1" or "0,1"), max_gift_applied_number, fixed_send_info ("1": users can't
 *   change the sender), send_name, send_mobile, predict_time (when the gifts will be sent, in
 *   milliseconds), pre_bless_content (sample greetings: JSON text of string[]), form_card
 *   ({ backgroundColor }).
 */
export interface CardField {
  key: string
  value: string | number | { backgroundColor?: string }
}

export interface BlessingImage {
  id: Id
  url: string
  width: number
  height: number
}

export interface BlessingGift {
  id: Id
  cardId: Id
  imageId: Id
  name: string
  content: string
}

/** 0: picked up inside the company; 1: sent by mail. */
export type GiftAddressType = 0 | 1

/**
 * Gifts sent by mail have three locations (province, city, district), an address and a sender.
 * Gifts that are picked up have two locations: the company site and the pick-up point.
 */
export interface GiftAddress {
  l1LocationId: Id
  l1LocationName: string
  l2LocationId: Id
  l2LocationName: string
  l3LocationId?: Id
  l3LocationName?: string
  recipientAddress?: string
  recipientName: string
  /** Only for gifts that are picked up: their recipients are colleagues. */
  recipientUuid?: Id
  recipientMobile: string
  sendName?: string
  sendMobile?: string
}

export interface GiftFeedback extends GiftAddress {
  id: Id
  giftId: Id
  addressType: GiftAddressType
  blessContent?: string
  /** Tracking number of the parcel. */
  express?: string
  expressCompany?: string
  mailContacts?: { name?: string; k7account?: string }[]
}

/** The service expects HTML-escaped texts. It unescapes them before storing. */
export interface GiftSubmitCard extends GiftAddress {
  activityId: Id
  cardId: Id
  giftId: Id
  addressType: GiftAddressType
  blessContent?: string
}

export interface UserSuggestion {
  employeeNumber: string
  nameCn: string
  nameEn: string
  uuid: Id
}

export interface LocationItem {
  id: Id
  name: string
}
