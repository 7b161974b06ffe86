import { host } from '#host'
import { emitBusVideo } from '../../core/host/appBus'
import { copyFileIntoFilesDir, fileExists, getFilesDirPath } from '../../core/host/fileSystem'
import { pexaHost } from '../../core/host/pexaHost'
import { isApp, isCorvel } from '../../core/page/userAgent'
import { busVideoList } from './busVideos'

/** Bytes. */
export const MAX_IMAGE_SIZE = 20971520
/** A video must be smaller than this. */
export const MAX_VIDEO_SIZE = 1017118720
/** Pixels, for both sides. */
export const MIN_IMAGE_SIDE = 50

const UPLOAD_TIMEOUT = 300000

interface UploadAnswer {
  status?: string
  data?: unknown
}

export interface UploadOptions {
  url: string
  /** The picked file, which the phone may clear away. */
  filePath?: string
  /** An earlier copy of it. */
  localPath?: string
  /** Name for a new copy; without it none is made. */
  fileName?: string
  /** What readers will see. Without it: the name of the file that is sent. */
  title?: string
  onSuccess?: (answer: UploadAnswer) => void
  /** Without an error when the answer cannot be read. */
  onError?: (error?: unknown) => void
  /** Gets the path of the copy, the earlier one too: the picked file may be gone. */
  onCopy?: (path: string) => void
}

/** Copies a picked file to where it stays; an empty text when that fails. */
export async function copyFile2Cache(srcPath: string, fileName: string): Promise<string> {
  const { FileSystemManager: files } = pexaHost as {
    FileSystemManager: { copyFile?: (paths: object) => Promise<unknown> }
  }
  if (!files.copyFile) return ''
  const folder = await getFilesDirPath()
  try {
    const destPath = `./${fileName}`
    if (!(await fileExists(destPath))) await files.copyFile({ srcPath, destPath })
    return folder + fileName
  } catch (error) {
    host.logInfo('editorUtil copyFile2Cache-error', { error, folder, fileName })
    return ''
  }
}

async function chooseSource(options: UploadOptions): Promise<string> {
  const { filePath = '', localPath, fileName, onCopy } = options
  const folder = await getFilesDirPath()
  if (localPath && folder && localPath.includes(folder)) {
    onCopy?.(localPath)
    return localPath
  }
  if (isCorvel() && localPath) {
    const { path } = await copyFileIntoFilesDir(localPath, fileName ?? '')
    onCopy?.(path)
    return path
  }
  if (filePath && fileName) {
    void copyFile2Cache(filePath, fileName).then((path) => path && onCopy?.(path))
  }
  return filePath || localPath || ''
}

/** Sends a file and keeps a copy, so that a draft can send it again. */
export async function copyWithUpload(options: UploadOptions): Promise<void> {
  const { url, title, onSuccess, onError } = options
  const filePath = await chooseSource(options)
  await host.requestFileUpload({
    url,
    filePath,
    ...(title && { fileName: title }),
    method: 'POST',
    formData: {},
    header: { 'Content-Type': 'multipart/form-data' },
    timeout: UPLOAD_TIMEOUT,
    progress: 1,
    onSuccess(answer) {
      let data = (answer as { data?: unknown } | undefined)?.data
      try {
        if (typeof data === 'string') data = JSON.parse(data)
      } catch {
        data = undefined
      }
      if (data && typeof data === 'object') onSuccess?.(data)
      else onError?.()
    },
    onError,
  })
}

/** Only the community app uploads videos. Elsewhere a tap that wants one learns that at once. */
export function canUploadVideos(): boolean {
  if (!isApp()) host.showToastMessage({ message: '请在社区App中上传视频' })
  return isApp()
}

/** The community app uploads videos itself and reports to `busVideoList`. */
export function sendVideoTask(task: { type: 'upload'; id: string; localPath?: string }): void {
  const { id } = task
  releaseVideoUpload(id)
  // Other hosts upload no videos, and nobody would ever report.
  busVideoList.value.push({ id, status: isApp() ? 1 : 3 })
  void emitBusVideo(task)
}

/** Forgets an upload whose video is gone. */
export function releaseVideoUpload(id: string): void {
  busVideoList.value = busVideoList.value.filter((upload) => upload.id !== id)
}
