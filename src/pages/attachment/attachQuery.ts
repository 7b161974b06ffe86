/*
 * Reads the details of an attachment from Base64 text that contains JSON. Text that can't be
 * decoded gives an empty object instead of an error.
 */
import type { Id } from '../../core/records'
import { parseJsonSafe } from '../../core/text/markupText'

interface AttachQuery {
  attachId?: Id
  attachName?: string
  watermark?: number
}

export function readAttachQuery(attach: string): AttachQuery {
  try {
    const query = parseJsonSafe<AttachQuery>(window.atob(attach)) ?? {}
    // `atob` returns one character per byte, so the name is percent-encoded to keep characters
    // such as Chinese ones intact.
    return { ...query, attachName: decodeURIComponent(query.attachName ?? '') }
  } catch {
    return {}
  }
}
