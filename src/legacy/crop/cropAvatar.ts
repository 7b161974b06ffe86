/*
 * Checks a chosen image file, then opens the editor on it and waits for its answer. The cheap
 * checks of type and size come first, since the last one has to decode the picture. A problem is
 * shown as a toast, and the result is then undefined.
 */
import { host } from '#host'
import { mountComponent } from '../../components/overlays/mountComponent'
import AvatarEditor from './AvatarEditor.vue'

const MAX_SIZE = 20 * 1024 * 1024
const MIN_SIDE = 128

async function sizeProblem(src: string): Promise<string> {
  const picture = new Image()
  picture.src = src
  const isRead = await new Promise((resolve) => {
    picture.onload = () => resolve(true)
    picture.onerror = () => resolve(false)
  })
  const isLarge = Math.min(picture.naturalWidth, picture.naturalHeight) >= MIN_SIDE
  return isRead && isLarge ? '' : '请上传128*128px以上的图片'
}

async function pictureProblem({ type, size }: File, src: string): Promise<string> {
  // An empty type passes, because browsers leave it empty if they can't tell. Decoding still has
  // to succeed.
  if (type && !/^image\/(jpe?g|png|gif|webp)$/.test(type))
    return '仅支持上传jpg、png、gif、jpeg、webp格式图片'
  if (size > MAX_SIZE) return '单个图片大小不能超过20MB，请重新上传'
  return sizeProblem(src)
}

export async function cropAvatar(file: File, serverUrl: string): Promise<unknown> {
  const src = URL.createObjectURL(file)
  const message = await pictureProblem(file, src)
  if (message) host.showToastMessage({ message, time: 3000 })
  const uploaded =
    !message &&
    (await new Promise((answer) => {
      mountComponent({ component: AvatarEditor, props: { src, serverUrl, answer } })
    }))
  // The editor gets this URL, so it must stay valid until the answer is there.
  URL.revokeObjectURL(src)
  return uploaded || undefined
}
