/** Up to 19 digits as text: a JavaScript number would round them. */
export type Id = string
/** 1 means yes, unless the field's comment says otherwise. */
export type Flag = 0 | 1
export type Numeric = number | string
/** Milliseconds since 1970. */
export type Millis = number
/** Seconds (10 digits), milliseconds (13) or microseconds (16), as number or text. */
export type Time = number | string
/** Text that contains T as JSON. Invalid JSON counts as a missing value. */
// The condition is always true. It only prevents the warning that T is unused.
export type JsonText<T> = T extends unknown ? string : never

/** Format of every /activityapi response. Other services send `status` as text. */
export interface ActivityReply<T = unknown> {
  /** 0 success; 1000000, 1000001, 1000002 no permission; 1100000 not signed in; 429 busy. */
  status: number
  message: string
  data?: T | null
}
