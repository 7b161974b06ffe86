import { navigateTo } from '../../core/navigation'
import type { UploadedImage } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { appBridge } from '../bridge/appBridge'

/** The cropping page stores the upload response here for the page that opened it. */
const KEY = 'editImageRes'

export const storeCroppedImage = (answer: ResponseEnvelope<UploadedImage>): Promise<unknown> =>
  appBridge.setStorage({ key: KEY, data: answer })

/** The result is empty if the user leaves without cropping. */
export async function cropWebPicture(imgUrl: string): Promise<unknown> {
  // Removes the result of an earlier crop that no page has read.
  appBridge.removeStorage(KEY)
  const query = { imgUrl: encodeURIComponent(imgUrl) }
  await navigateTo({ url: '/editImage', packageName: 'detail', query, callback: true })
  const answer = await appBridge.getStorage(KEY, 3000)
  appBridge.removeStorage(KEY)
  return answer
}
