/*
 * Downloads an attachment or a file from a given URL through the host app, and holds the state
 * that a download button shows. A tap starts a simulated progress, waits for the host's answer and
 * then either hands the file over to the app or offers a retry. `downloadAttach` does the same
 * without a button.
 */
import { computed, ref } from 'vue'
import { host, hostManagesPages } from '#host'
import { postApi } from '../../core/api/postApi'
import { downloadFileByApp } from '../../core/host/extBridge'
import type { Id } from '../../core/records'
import { toProxyDownloadUrl } from '../../core/requests'
import { path } from '../../core/requests/path'
import { createUuid } from '../../core/text/ids'
import { text } from '../../locales'

export interface DownloadRequest {
  fileName: string
  /** Bytes. */
  size?: number
  /** Id of the attachment, unless `downUrl` is set. */
  attachId?: Id
  downUrl?: string
  /** Id of a picture, to count its downloads. */
  imgId?: Id
  /** Called at the end, also after a failure. */
  callback?: () => void
}

/** State of a download button. The progress is simulated until the app reports the real one. */
export function useDownloadAttach(request: DownloadRequest) {
  // The fields are read once, so later changes to `request` have no effect.
  const { fileName, size, attachId, downUrl, imgId, callback } = request
  const progress = ref(0)
  const isDownloading = ref(false)
  const hasFailed = ref(false)
  const rate = computed(() => `${progress.value}%`)
  const downloadText = computed(() => {
    if (isDownloading.value) return rate.value
    return text(hasFailed.value ? 'common.retry' : 'common.download')
  })

  // A given `downUrl` takes priority over the attachment id.
  const url = () =>
    downUrl || toProxyDownloadUrl(path`/qzmedia/app/user/v1/attachments/${attachId ?? ''}/download`)

  // The download of a picture is counted last, so one that the app fails to take over isn't
  // counted.
  async function handOver(filePath: string): Promise<void> {
    host.showToastMessage({ message: text('common.downloadSucceeded'), showMode: 1 })
    await downloadFileByApp({ filePath, fileName, fileType: downUrl ? 0 : 1 })
    if (imgId) void postApi.imageDownloadCount(imgId)
  }

  async function clickDownload(): Promise<void> {
    // These early returns leave the state as it is and don't run `callback`.
    if (!fileName || !(attachId || downUrl)) return
    if (!hostManagesPages || isDownloading.value) return
    hasFailed.value = false
    isDownloading.value = true
    progress.value = 10
    // Adds 10 per second from 10 up to 90, which it reaches after 8 seconds. 100 is left for a
    // confirmed success.
    const timer = window.setInterval(() => {
      if (progress.value < 90) progress.value += 10
    }, 1000)
    // Joins the host's callbacks and its promise into one result: an object for success, null for
    // failure. The first call of `resolve` counts and later ones are ignored.
    const answer = await new Promise<{ tempFilePath?: string } | null>((resolve) => {
      const download = host.requestFileDownload({
        url: url(),
        method: 'get',
        // The original name may contain characters that the phone's file system doesn't allow.
        fileName: `${createUuid()}.${fileName.slice(fileName.lastIndexOf('.') + 1)}`,
        title: fileName,
        size,
        // The first real value ends the simulation, which would otherwise keep adding to it.
        onPercent(percent) {
          window.clearInterval(timer)
          progress.value = percent
        },
        // A success without a result becomes an empty object, so that it isn't taken for a
        // failure.
        onSuccess: (result) => resolve((result ?? {}) as { tempFilePath?: string }),
        onError: () => resolve(null),
      })
      // Without this, a rejected call that triggers no callback would leave the button downloading
      // forever.
      download.catch(() => resolve(null))
    })
    // Needed here too, because the host may finish without having reported any progress.
    window.clearInterval(timer)
    isDownloading.value = false
    if (answer) {
      progress.value = 100
      // Without a file path there is nothing to hand over, but the download still counts as
      // successful.
      if (answer.tempFilePath) await handOver(answer.tempFilePath)
    } else {
      hasFailed.value = true
      host.showToastMessage({ message: text('common.downloadFileError') })
    }
    callback?.()
  }

  return { downloadText, clickDownload, rate, isDownloading }
}

/**
 * For callers that show no progress: the state is dropped, and `callback` is how they learn of the
 * end.
 */
export const downloadAttach = (request: DownloadRequest): void =>
  void useDownloadAttach(request).clickDownload()
