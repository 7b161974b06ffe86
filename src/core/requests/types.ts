export interface ResponseEnvelope<T = unknown> {
  /** "0": success. "": unknown failure. In responses of `/activityapi` it is a number. */
  status: string
  message?: string
  data?: T
  /** Set by native apps when a request fails. */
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
    /** Resolves with the file itself. Has no effect if a native app sends the request. */
    responseType?: 'blob' | 'arraybuffer'
  }
  /** Set this if the entry script may have sent the same request. See `EarlyRequest`. */
  preKey?: string
  /** Only for the pages in `src/legacy`: if the service rejects a guest, they open the login. */
  loginFlag?: boolean
  /** Keeps nulls in the response. For updates of an older record, in which null removes a value. */
  keepsNulls?: boolean
}

export type DownloadedFile = Blob & { fileName?: string }
