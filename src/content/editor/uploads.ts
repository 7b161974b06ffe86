import { host } from '#host'
import { emitBusVideo } from '../../core/host/appBus'
import { copyFileIntoFilesDir, fileExists, getFilesDirPath } from '../../core/host/fileSystem'
import { pexaHost } from '../../core/host/pexaHost'
import { isApp, isCorvel } from '../../core/page/userAgent'
import { busVideoList } from './busVideos'

/** Bytes. */
export const MAX_IMAGE_SIZE = 20971520
export const MAX_VIDEO_SIZE = 1017118720
export const MIN_IMAGE_SIDE = 50

const UPLOAD_TIMEOUT = 300000

interface UploadResponse {
  status?: string
  data?: unknown
}

export interface UploadOptions {
  url: string
  filePath?: string
  localPath?: string
  /** Name for a new copy. Missing: no copy is made. */
  fileName?: string
  /** File name that readers see. Missing: the name of the uploaded file. */
  title?: string
  onSuccess?: (response: UploadResponse) => void
  /** `error` is missing if the response is unreadable. */
  onError?: (error?: unknown) => void
  /** Gets the path of the new or earlier copy. Store it, because the picked file may be deleted. */
  onCopy?: (path: string) => void
}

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

/** Uploads a file and keeps a copy, so that a draft can upload it again. */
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
    onSuccess(response) {
      let data = (response as { data?: unknown } | undefined)?.data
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

export function canUploadVideos(): boolean {
  if (!isApp()) host.showToastMessage({ message: '请在社区App中上传视频' })
  return isApp()
}

/** Asks the community app to upload a video. It reports the progress in `busVideoList`. */
export function sendVideoTask(task: { type: 'upload'; id: string; localPath?: string }): void {
  const { id } = task
  releaseVideoUpload(id)
  // Outside the community app nothing uploads the video or reports an error: show the failure now.
  busVideoList.value.push({ id, status: isApp() ? 1 : 3 })
  void emitBusVideo(task)
}

export function releaseVideoUpload(id: string): void {
  busVideoList.value = busVideoList.value.filter((upload) => upload.id !== id)
}
