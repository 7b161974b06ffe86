/*
 * Lets the user pick pictures or files through `pexaHost` and converts HEIC pictures to JPEG on
 * the way. Both pickers return an empty list if the native call gives none, and send each file
 * through `toJpeg`. That returns undefined if there is nothing to convert or no converted file
 * came back, and the original is then used.
 */
import { getFileExtension, getFileNameFromPath } from '../text/fileNames'
import { formatFileSize } from '../text/numbers'
import { convertHeicToJpg } from './extBridge'
import { getCacheDirPath, getFilesDirPath } from './fileSystem'
import { logInfo } from './log'
import { pexaHost } from './pexaHost'
import { slots } from './slots'
import type { ChooseImageOptions, MediaFile, PickedFile, PickFilesOptions } from './types'

type ConvertedFile = Pick<MediaFile, 'tempFilePath' | 'size'>

/**
 * Folder for a converted picture. The phone may clear the cache, so pictures of unsent posts are
 * stored elsewhere.
 */
async function getTargetPath(): Promise<string> {
  // An empty string means that there is no folder, and `toJpeg` then skips the conversion.
  try {
    if (!window.location.hash.startsWith('#/post')) return await getCacheDirPath()
    const folder = await getFilesDirPath()
    // Without the check, an empty folder would still give a path, such as `/`.
    return folder && `${folder}${slots.getEditorFilePrefix()}/`
  } catch (error) {
    logInfo('heicUtil-getTargetPath方法执行错误', error)
    return ''
  }
}

/**
 * Changes the given record, so that its path, name and size all describe the converted file.
 * `file.path` is replaced only where there was one.
 */
function applyPickedFileInfo(picked: PickedFile, converted: ConvertedFile): PickedFile {
  const { tempFilePath, size } = converted
  const fileName = getFileNameFromPath(tempFilePath)
  if (picked.file?.path) picked.file.path = tempFilePath
  return Object.assign(picked, {
    filePathEncrypt: tempFilePath,
    filePath: tempFilePath,
    fileName,
    extension: getFileExtension(fileName),
    fileSize: formatFileSize(size),
  })
}

/** Converts HEIC pictures, which most browsers can't show. */
async function toJpeg(path: string): Promise<ConvertedFile | undefined> {
  // Lower case lets `IMG.HEIC` match too.
  const extension = getFileExtension(getFileNameFromPath(path)).toLowerCase()
  if (extension !== 'heic' && extension !== 'heif') return undefined
  const targetFilePath = await getTargetPath()
  if (!targetFilePath) return undefined
  const answer = (await convertHeicToJpg({ tempFilePath: path, targetFilePath })) as
    | ConvertedFile
    | undefined
  if (answer?.tempFilePath) return answer
  logInfo('convertHeicToJpgHandler-转换失败', answer)
  return undefined
}

export async function chooseImage(options: ChooseImageOptions = {}): Promise<MediaFile[]> {
  // These defaults replace the 500 items, the videos and the camera that `chooseMedia` would
  // allow; the caller's options win over both.
  const chosen = (await pexaHost.chooseMedia({
    count: 1,
    sourceType: ['album'],
    mediaType: ['image'],
    ...options,
  })) as { tempFiles?: MediaFile[] } | undefined
  const files = Array.isArray(chosen?.tempFiles) ? chosen.tempFiles : []
  return Promise.all(files.map(async (file) => (await toJpeg(file.tempFilePath)) ?? file))
}

export async function pickFiles(options: PickFilesOptions = {}): Promise<PickedFile[]> {
  const picked = (await pexaHost.filePicker({
    totalNum: 1,
    pickerType: ['file'],
    ...options,
  })) as { fileList?: PickedFile[] } | undefined
  const files = Array.isArray(picked?.fileList) ? picked.fileList : []
  // The conversions run side by side, and the result keeps the order of `files`.
  return Promise.all(
    files.map(async (file) => {
      const converted = await toJpeg(file.filePath)
      return converted ? applyPickedFileInfo(file, converted) : file
    }),
  )
}
