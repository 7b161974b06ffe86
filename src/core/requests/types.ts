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
  /**
   * Set this to the `preKey` of the `EarlyRequest` if the script in the HTML page may have sent the
   * same request already, while the main program was loading. Its response is then used.
   */
  preKey?: string
  /** Read only by pages in `src/legacy`: if the service rejects a guest, they open the login. */
  loginFlag?: boolean
  /** Nulls are normally removed from responses. Keep them if they must overwrite older values. */
  keepsNulls?: boolean
}

export type DownloadedFile = Blob & { fileName?: string }
