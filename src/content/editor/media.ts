/*
 * Adds pictures and videos to the text, uploads them, and removes or restores them. Each has a
 * record in the editor's lists and a placeholder element in the text, linked by the same id.
 * Pictures are uploaded directly and keep their state in the record; videos are copied first and
 * then handed over as a task, with their progress in `busVideoList`. Removing moves a record to
 * `removedMedia`, where `restoreRemovedMedia` finds it if the placeholder returns.
 */
import { host, type MediaFile } from '#host'
import { LOCAL_FILE_SCHEME } from '../../core/env'
import { getFileExtension, getFileNameFromPath } from '../../core/text/fileNames'
import { createUuid } from '../../core/text/ids'
import { isImageFileName } from '../../core/text/markupText'
import { text } from '../../locales'
import { busVideoList } from './busVideos'
import { refocusEditor } from './caret'
import { scrollToEditorElement } from './caretInSight'
import { type Editor, readArea } from './editor'
import { insertHtml } from './insertion'
import type { EditorImage, EditorVideo, EditorVideoCover, UploadedImage } from './types'
import {
  canUploadVideos,
  copyFile2Cache,
  copyWithUpload,
  MAX_IMAGE_SIZE,
  MAX_VIDEO_SIZE,
  MIN_IMAGE_SIDE,
  releaseVideoUpload,
  sendVideoTask,
} from './uploads'

const MAX_IMAGES_PER_PICK = 9
const BLANK_LINE = '<p><br></p>'

const placeholder = (tag: 'qz-editor-img' | 'qz-editor-video', id: string): string =>
  `<${tag} contenteditable="false" id="${id}"></${tag}>`

/** In newer browsers, custom elements inserted by `execCommand` only start after `initialize`. */
type Registry = CustomElementRegistry & { initialize?: (root: Node) => void }

/** The empty lines let the user put the caret before and after each picture or video. */
function insertMedia(editor: Editor, placeholders: string[]): void {
  // Two placeholders a and b become blank line, a, blank line, b, blank line.
  insertHtml(editor, BLANK_LINE + placeholders.join(BLANK_LINE) + BLANK_LINE)
  if (editor.editorElement) (customElements as Registry).initialize?.(editor.editorElement)
}

/** Returns why a file can't be used. Pictures converted from HEIC have no `width` and `height`. */
export function imageProblem({ tempFilePath, size, width, height }: MediaFile): string {
  const extension = getFileExtension(getFileNameFromPath(tempFilePath))
  // The first problem found decides the message, so a file that is both too large and too narrow
  // is reported as too large.
  if (!isImageFileName(extension.toLowerCase())) return '不支持该类型图片'
  if (size > MAX_IMAGE_SIZE) return '上传图片最大不能超过20MB'
  const sides = [width, height].filter((side) => side !== undefined)
  // Unknown sides were filtered out. If both are unknown, `Math.min()` returns Infinity and the
  // check passes; if one is known, that one decides.
  if (Math.min(...sides) < MIN_IMAGE_SIDE) return '请上传宽和高≧50px的图片'
  return ''
}

/**
 * Returns an empty string while there is no folder. The id keeps files with equal names apart.
 */
const copyName = ({ filePrefix }: Editor, { id, fileName }: EditorImage | EditorVideo): string =>
  filePrefix && `${filePrefix}/${id}-${fileName}`

export async function uploadEditorImage(editor: Editor, id: string): Promise<void> {
  const image = editor.editorImages.find((entry) => entry.id === id)
  if (!image) return
  // Set before the URL check, so a picture that waits for the URL has state 0 and not the -1 of an
  // earlier failure.
  image.uploadState = 0
  // The page with the editor calls this function again as soon as it knows the URL.
  if (!editor.imageUploadUrl) return
  // Used for a bad response, an error reported by the upload and an exception, so that each of
  // them ends in state -1.
  const fail = (error?: unknown) => {
    image.uploadState = -1
    host.logInfo('uploadEditorImage-error', error)
  }
  try {
    await copyWithUpload({
      url: editor.imageUploadUrl,
      filePath: image.tempFilePath,
      localPath: image.localPath,
      fileName: copyName(editor, image),
      onSuccess({ status, data }) {
        // A completed request can still carry an error status or no data; both count as failures.
        if (status !== '0' || !data) return fail(status)
        image.uploadRes = data as UploadedImage
        image.uploadState = 1
      },
      onCopy(path) {
        // From here on the record points to the copy, and a later retry passes its path as
        // `localPath`.
        Object.assign(image, { localPath: path, fileUri: LOCAL_FILE_SCHEME + path })
      },
      onError: fail,
    })
  } catch (error) {
    fail(error)
  }
}

export async function insertImg(editor: Editor): Promise<void> {
  const files = await host.chooseImage({ count: MAX_IMAGES_PER_PICK })
  host.logInfo('pexaSelectImg', files.length)
  const images: EditorImage[] = []
  for (const file of files) {
    // Files are judged one by one: of three files with one too large, two are inserted and one
    // message appears.
    const message = imageProblem(file)
    if (message) host.showToastMessage({ message })
    else {
      const { tempFilePath } = file
      images.push({
        id: createUuid(),
        fileUri: LOCAL_FILE_SCHEME + tempFilePath,
        fileName: getFileNameFromPath(tempFilePath),
        ...file,
        uploadState: 0,
      })
    }
  }
  if (images.length) {
    // The records must be in the list before the uploads start, because `uploadEditorImage` looks
    // them up by id and does nothing if there is none.
    editor.editorImages.push(...images)
    const ids = images.map(({ id }) => id)
    insertMedia(
      editor,
      ids.map((id) => placeholder('qz-editor-img', id)),
    )
    for (const id of ids) void uploadEditorImage(editor, id)
    scrollToEditorElement(editor, ids[ids.length - 1])
  }
  // Also runs when no picture was inserted, because choosing took the user away from the text.
  refocusEditor(editor)
}

export function uploadEditorVideo(editor: Editor, id: string): void {
  const video = editor.editorVideos.find((entry) => entry.id === id)
  if (video) sendVideoTask({ type: 'upload', id, localPath: video.localPath })
}

export async function pickEditorVideo(editor: Editor): Promise<void> {
  if (!canUploadVideos()) return
  const [file] = await host.chooseImage({ count: 1, mediaType: ['video'] })
  // A video of exactly `MAX_VIDEO_SIZE` is refused, while a picture of exactly its maximum size is
  // accepted. An empty selection takes neither branch and shows no message.
  if (file && file.size < MAX_VIDEO_SIZE) {
    const { tempFilePath } = file
    const id = createUuid()
    editor.editorVideos.push({ id, fileName: getFileNameFromPath(tempFilePath), ...file })
    insertMedia(editor, [placeholder('qz-editor-video', id)])
    scrollToEditorElement(editor, id)
    void copyAndUpload(editor, id)
  } else if (file) {
    host.showToastMessage({ message: text('common.video_up_outSize'), type: 'error' })
  }
  refocusEditor(editor)
}

/**
 * The record is looked up again after copying, because the user may have deleted the video in the
 * meantime; then nothing is uploaded.
 */
async function copyAndUpload(editor: Editor, id: string): Promise<void> {
  const find = () => editor.editorVideos.find((video) => video.id === id)
  const picked = find()
  if (!picked) return
  const name = copyName(editor, picked) || `${id}-${picked.fileName}`
  const path = await copyFile2Cache(picked.tempFilePath, name)
  const video = find()
  if (!video) return
  // Without a path for the copy, the upload uses the picked file itself.
  video.localPath = path || video.tempFilePath
  uploadEditorVideo(editor, id)
}

/** Opens the app's crop page, which also uploads the cover. Undefined if cancelled or failed. */
export async function cropVideoCover(serverUrl: string): Promise<EditorVideoCover | undefined> {
  const response = (await host.cropImage({
    serverUrl,
    shape: 'rect',
    forceDark: true,
    aspectRatio: '16:9',
    title: '封面裁剪',
  })) as { status?: unknown; data?: EditorVideoCover } | undefined
  const cover = response?.data
  // Comparing as strings accepts both the number 0 and the text '0'. A missing response becomes
  // 'undefined' and is rejected.
  if (String(response?.status) !== '0' || !cover) return undefined
  return { fileUri: LOCAL_FILE_SCHEME + cover.localPath, ...cover }
}

export async function chooseVideoCover(editor: Editor, id: string): Promise<void> {
  const cover = await cropVideoCover(editor.imageUploadUrl)
  // Looked up only after cropping, since the video may be gone by then. Without a new cover, the
  // previous one stays.
  const video = editor.editorVideos.find((entry) => entry.id === id)
  if (video && cover) video.cover = cover
}

/**
 * Starts every upload again, including finished ones, whose earlier picture results are cleared
 * first. Pictures stay in state 0 if there is still no upload URL.
 */
export function retryEditorUploads(editor: Editor): void {
  for (const image of editor.editorImages) {
    image.uploadRes = null
    void uploadEditorImage(editor, image.id)
  }
  for (const { id } of editor.editorVideos) uploadEditorVideo(editor, id)
}

function removeMedia(editor: Editor, list: (EditorImage | EditorVideo)[], id: string): void {
  const index = list.findIndex((entry) => entry.id === id)
  // Taking the placeholder out unmounts its component, which can ask for removal again. The record
  // is already gone then, so the second call stops here and leaves `removedMedia` unchanged.
  if (index < 0) return
  const [record] = list.splice(index, 1)
  // The upload state is saved together with the record, before `removeEditorVideo` releases the
  // upload.
  const upload = busVideoList.value.find((entry) => entry.id === id)
  editor.removedMedia.set(id, { record, upload })
  const element = editor.editorElement?.querySelector(`[id="${id}"]`)
  if (!element) return
  element.remove()
  // Removing an element from code fires no input event, so the content has to be read again here.
  readArea(editor)
}

export const removeEditorImage = (editor: Editor, id: string): void =>
  removeMedia(editor, editor.editorImages, id)

export function removeEditorVideo(editor: Editor, id: string): void {
  removeMedia(editor, editor.editorVideos, id)
  releaseVideoUpload(id)
}

/** Restores the picture or video of a placeholder that the browser's undo has restored. */
export function restoreRemovedMedia(editor: Editor, id: string): void {
  const { record, upload } = editor.removedMedia.get(id) ?? {}
  if (!record) return
  editor.removedMedia.delete(id)
  // This property tells the two kinds apart: `insertImg` sets it on pictures, and
  // `pickEditorVideo` doesn't add it to videos.
  if ('uploadState' in record) {
    editor.editorImages.push(record as EditorImage)
    return
  }
  editor.editorVideos.push(record)
  if (upload) busVideoList.value.push(upload)
  // Only a saved upload with status 2 isn't sent again. A video without a saved upload is sent
  // too, because undefined differs from 2.
  if (upload?.status !== 2) uploadEditorVideo(editor, id)
}
