import type { CropRequest } from '../../core/host/types'
import { appInfo } from '../../core/state/app'
import { appBridge } from '../bridge/appBridge'
import { chooseFile } from './chooseFile'

/** Lets the user pick a picture, or takes the given one, has it cut and uploads it. */
export async function cropPicture({ imgUrl, serverUrl, shape }: CropRequest): Promise<unknown> {
  if (shape === 'round') {
    // Before anything else: phones let a page open its choice of files only right after a tap.
    const file = await chooseFile()
    const { cropAvatar } = await import('./cropAvatar')
    return cropAvatar(file, serverUrl)
  }
  if (!imgUrl) return appBridge.selectImage({ serverUrl: appInfo.baseUrl + serverUrl })
  const { cropWebPicture } = await import('./croppedImage')
  return cropWebPicture(imgUrl)
}
