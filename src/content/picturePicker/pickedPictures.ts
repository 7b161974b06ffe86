/*
 * Turns files chosen from the album or camera into editor images, and uploads them. `uploadState`
 * is 0 from the choice until the upload ends, then 1 for success or -1 for failure. The list can
 * change during an upload, so each callback looks the picture up again by its local `id` and does
 * nothing if it is gone.
 */
import { host } from '#host'
import { LOCAL_FILE_SCHEME } from '../../core/env'
import { getFileNameFromPath } from '../../core/text/fileNames'
import { createUuid } from '../../core/text/ids'
import { copyWithUpload, type EditorImage, imageProblem, type UploadedImage } from '../editor'

interface Uploading {
  /** Returns the current list, because the user can remove a picture at any time. */
  list: () => EditorImage[]
  serverUrl: string
  fileCopyDir?: string
  id: string
}

export async function uploadPicture(uploading: Uploading): Promise<void> {
  const { list, serverUrl, fileCopyDir, id } = uploading
  const find = () => list().find((image) => image.id === id)
  const image = find()
  if (!image) return
  image.uploadState = 0
  image.uploadRes = undefined
  const finish = (uploaded?: UploadedImage | null) => {
    const current = find()
    if (!current) return
    // The uploaded data brings its own `id`. It is kept as `imgId` and the local `id` is put back,
    // because `find` would miss the picture otherwise.
    if (uploaded) Object.assign(current, uploaded, { id, imgId: uploaded.id, uploadRes: uploaded })
    current.uploadState = uploaded ? 1 : -1
  }
  try {
    await copyWithUpload({
      url: serverUrl,
      filePath: image.tempFilePath,
      localPath: image.localPath,
      fileName: fileCopyDir && `${fileCopyDir}/${id}-${image.fileName}`,
      onCopy(path) {
        const copied = find()
        if (copied) Object.assign(copied, { localPath: path, fileUri: LOCAL_FILE_SCHEME + path })
      },
      onSuccess: ({ status, data }) =>
        finish(String(status) === '0' ? (data as UploadedImage) : null),
      onError: () => finish(),
    })
  } catch {
    finish()
  }
}

export async function choosePictures(
  room: number,
  source: 'album' | 'camera' = 'album',
): Promise<EditorImage[]> {
  const files = await host.chooseImage({ count: room, sourceType: [source] })
  const images: EditorImage[] = []
  for (const file of files) {
    const message = imageProblem(file)
    if (message) {
      host.showToastMessage({ message })
      // A refused file is skipped with a message, and the remaining ones are still added.
      continue
    }
    const fileUri = LOCAL_FILE_SCHEME + file.tempFilePath
    const fileName = getFileNameFromPath(file.tempFilePath)
    images.push({ ...file, id: createUuid(), fileUri, url: fileUri, fileName, uploadState: 0 })
  }
  return images
}
