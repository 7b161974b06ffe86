/*
 * Starts a download in the app and translates its reports into the caller's callbacks. The
 * returned promise doesn't wait for the end of the download, which is known from `onSuccess` or
 * `onError`.
 */
import type { FileDownloadOptions } from '../core/host/types'
import { topicUuid } from '../core/post/screen'
import { appInfo } from '../core/state/app'
import { appBridge } from './bridge/appBridge'
import type { StreamedAnswer } from './bridge/caller'

/** The app reports the loaded bytes several times, then the path on the phone or an error. */
interface Report {
  loaded?: number
  downloadUrl?: string
  error?: unknown
}

export async function downloadThroughApp(options: FileDownloadOptions): Promise<unknown> {
  const { url, title = options.fileName ?? '', size = 0, onPercent, onSuccess, onError } = options
  // `/attachments/42/a.pdf` gives `42`; other URLs give an empty id.
  const [, attachId = ''] = /\/attachments\/([^/?]+)/.exec(url) ?? []
  // Without a dot, `lastIndexOf` gives -1 and the whole title counts as the extension.
  const extension = title.slice(title.lastIndexOf('.') + 1).toLowerCase()
  return appBridge.downloadFile({
    download: new URL(url, appInfo.baseUrl).href,
    tid: topicUuid.value,
    name: title,
    size,
    attachId,
    extension,
    processFn({ data, clear }: StreamedAnswer) {
      const { loaded, downloadUrl, error } = (data ?? {}) as Report
      if (downloadUrl) onSuccess?.({ tempFilePath: downloadUrl })
      else if (error) onError?.(error)
      else if (size) onPercent?.(Math.floor((Number(loaded) / size) * 100))
      // Progress reports must leave the callback in place, or the final report would be lost.
      if (downloadUrl || error) clear()
    },
  })
}
