import type { CropRequest } from '../../core/host/types'
import { appInfo } from '../../core/state/app'
import { appBridge } from '../bridge/appBridge'
import { chooseFile } from './chooseFile'

export async function cropPicture({ imgUrl, serverUrl, shape }: CropRequest): Promise<unknown> {
  if (shape === 'round') {
    // Must come first: phones open a file picker only directly after a tap.
    const file = await chooseFile()
    const { cropAvatar } = await import('./cropAvatar')
    return cropAvatar(file, serverUrl)
  }
  if (!imgUrl) return appBridge.selectImage({ serverUrl: appInfo.baseUrl + serverUrl })
  const { cropWebPicture } = await import('./croppedImage')
  return cropWebPicture(imgUrl)
}
