import { copyFileForHost } from './extBridge'
import { pexaHost } from './pexaHost'

interface FileSystem {
  getFilesDir?: () => Promise<string> | string
  getCacheDir?: () => Promise<string> | string
  getFileInfo?: (file: { filePath: string }) => Promise<{ size?: number }>
}
const files = pexaHost.FileSystemManager as FileSystem

let filesDir: string | undefined
let cacheDir: string | undefined

/** Folder for files that the phone must not delete; an empty string if there is none. */
export const getFilesDirPath = async (): Promise<string> =>
  (filesDir ??= (await files.getFilesDir?.()) ?? '')

export const getCacheDirPath = async (): Promise<string> =>
  (cacheDir ??= (await files.getCacheDir?.()) ?? '')

export async function fileExists(filePath: string): Promise<boolean> {
  try {
    const info = await files.getFileInfo?.({ filePath })
    return Number(info?.size) > 0
  } catch {
    return false
  }
}

/** Copies a picked file, which the phone may delete, so that a saved draft can still upload it. */
export async function copyFileIntoFilesDir(
  srcFilePath: string,
  targetFileName: string,
): Promise<{ path: string }> {
  const targetFilePath = await getFilesDirPath()
  const path = `${targetFilePath}/${targetFileName}`
  if (await fileExists(`./${targetFileName}`)) return { path }
  const copy = await copyFileForHost({ srcFilePath, targetFilePath, targetFileName })
  return { path: typeof copy === 'string' && copy ? copy : path }
}
