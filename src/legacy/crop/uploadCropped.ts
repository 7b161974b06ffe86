/*
 * Cuts the selected part out of a picture and uploads it as a PNG. Both uploads draw the part onto
 * a canvas first. The plain crop then goes out as a data URL or a form, while the avatar is
 * clipped to a circle and always goes out as a form.
 */
import { postApi } from '../../core/api/postApi'
import type { UploadedImage } from '../../core/records'
import { postRequest, type ResponseEnvelope } from '../../core/requests'
import { throughApp } from '../standIns/sendRequest'
import type { Point, Size } from './cropArea'

function cutOut(
  picture: HTMLImageElement,
  { x, y, width, height }: Point & Size,
  isRound = false,
): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  // The canvas has the size of the part in picture pixels, so apart from rounding the picture
  // isn't scaled.
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
  const pen = canvas.getContext('2d')
  if (isRound && pen) {
    pen.arc(canvas.width / 2, canvas.height / 2, canvas.width / 2, 0, 2 * Math.PI)
    // Clipping affects later drawing only, so it must precede `drawImage`. The corners outside the
    // circle stay transparent.
    pen.clip()
  }
  pen?.drawImage(picture, x, y, width, height, 0, 0, canvas.width, canvas.height)
  return canvas
}

async function formWith(canvas: HTMLCanvasElement, name: string) {
  // `toBlob` gives null if the canvas can't be encoded, for example if a side is 0. The form then
  // has no file.
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  const form = new FormData()
  if (file) form.append('file', file, name)
  return { form, file }
}

export async function uploadCropped(
  picture: HTMLImageElement,
  part: Point & Size,
): Promise<ResponseEnvelope<UploadedImage>> {
  const canvas = cutOut(picture, part)
  // The app can only send text, and converts this text into a file itself.
  if (throughApp) return postApi.uploadLocal(canvas.toDataURL('image/png'))
  const { form } = await formWith(canvas, '360*270_avatar.png')
  return postApi.uploadLocal(form)
}

/** The service delivers a picture only after its review, so the result contains a local URL. */
export async function uploadAvatar(
  picture: HTMLImageElement,
  part: Point & Size,
  url: string,
): Promise<ResponseEnvelope<UploadedImage>> {
  const { form, file } = await formWith(cutOut(picture, part, true), '288*288_avatar.png')
  const answer = await postRequest<UploadedImage>({
    url,
    data: form,
    headers: { 'Content-Type': 'multipart/form-data;' },
    config: { timeout: 300000 },
  })
  const { data } = answer
  // The blob URL keeps the file in memory until it is revoked or the page is closed.
  return data && file ? { ...answer, data: { ...data, url: URL.createObjectURL(file) } } : answer
}
