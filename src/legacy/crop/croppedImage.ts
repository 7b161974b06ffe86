import { navigateTo } from '../../core/navigation'
import type { UploadedImage } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { appBridge } from '../bridge/appBridge'

/** Here the cropping page leaves the upload's answer for the page that opened it. */
const KEY = 'editImageRes'

export const keepCroppedImage = (answer: ResponseEnvelope<UploadedImage>): Promise<unknown> =>
  appBridge.setStorage({ key: KEY, data: answer })

/** Lets the user cut a picture of the web; nothing comes back when they leave without. */
export async function cropWebPicture(imgUrl: string): Promise<unknown> {
  // Somebody may have left it there and never come back for it.
  appBridge.removeStorage(KEY)
  const query = { imgUrl: encodeURIComponent(imgUrl) }
  await navigateTo({ url: '/editImage', packageName: 'detail', query, callback: true })
  const answer = await appBridge.getStorage(KEY, 3000)
  appBridge.removeStorage(KEY)
  return answer
}
