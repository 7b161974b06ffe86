export interface ResponseEnvelope<T = unknown> {
  /** "0" is success, "" a failure that nobody named; `/activityapi` answers carry a number. */
  status: string
  message?: string
  data?: T
  /** The host's own name of a failure. */
  errorCode?: string | number
  errorMessage?: string
}

export interface RequestOptions {
  /** Service path such as "/qzapi/…"; an empty one is not sent and answers with status "". */
  url: string
  params?: object
  data?: unknown
  headers?: Record<string, unknown>
  config?: {
    /** Milliseconds. */
    timeout?: number
    /** Answers with the file itself; only where no host sends the requests. */
    responseType?: 'blob' | 'arraybuffer'
  }
  /** Name of a request that the entry page may have sent already. */
  preKey?: string
  /** Says that the request is meant for signed-in users; callers look at status "55000". */
  loginFlag?: boolean
  /** For records that are laid over older ones: null takes a value away there. */
  keepsNulls?: boolean
}

export type DownloadedFile = Blob & { fileName?: string }
