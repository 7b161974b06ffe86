export interface ResponseEnvelope<T = unknown> {
  /** "0": success. "": unknown failure. In responses of `/activityapi` it is a number. */
  status: string
  message?: string
  data?: T
  /** Set by hosts, when a request fails. */
  errorCode?: string | number
  errorMessage?: string
}

export interface RequestOptions {
  /** Service path such as "/qzapi/…". If empty, nothing is sent and the status is "". */
  url: string
  params?: object
  data?: unknown
  headers?: Record<string, unknown>
  config?: {
    /** Milliseconds. */
    timeout?: number
    /** Resolves with the file itself. Has no effect if a host sends the requests. */
    responseType?: 'blob' | 'arraybuffer'
  }
  /** Set this if the entry script may have sent the same request. See `EarlyRequest`. */
  preKey?: string
  /** Guests get status "55000", and the older pages ask them to sign in. */
  loginFlag?: boolean
  /** For data that updates an older record: null removes a value from it. */
  keepsNulls?: boolean
}

export type DownloadedFile = Blob & { fileName?: string }
