/** Digits, up to 19 of them. Never a number. */
export type Id = string
/** Read by truth, unless a comment names the value. */
export type Flag = 0 | 1
/** A number, or the same number as text. */
export type Numeric = number | string
/** Milliseconds since 1970. */
export type Millis = number
/** Seconds (10 digits), milliseconds (13) or microseconds (16), as number or text. */
export type Time = number | string
/** Text that holds T as JSON. Unreadable text counts as absent. */
export type JsonText<T> = T extends unknown ? string : never

/** Envelope of every /activityapi answer. */
export interface ActivityReply<T = unknown> {
  /** A number. 0 success; 1000000, 1000001, 1000002 no permission; 1100000 not signed in; 429 busy. */
  status: number
  message: string
  data?: T | null
}
