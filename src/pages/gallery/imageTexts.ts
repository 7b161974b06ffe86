import type { GalleryImage } from './types'

export function formatImageSize(bytes = 0): string {
  const kilobytes = bytes / 1024
  if (kilobytes >= 1024) return `${(kilobytes / 1024).toFixed(1)}MB`
  return kilobytes >= 0.1 ? `${kilobytes.toFixed(1)}KB` : `${bytes}B`
}

/** Where the picture was taken from; the post names the addresses of all its pictures in one text. */
export function findSourceAddress(
  { id = '', imgIds, sourceImgIds }: GalleryImage,
  addresses = '',
): string {
  if (!imgIds || !addresses) return ''
  const place = imgIds.findIndex((imgId) => String(id).includes(String(imgId)))
  const key = sourceImgIds?.[place] ?? ''
  return addresses.split(',').find((address) => address.includes(key)) ?? ''
}

export const splitNames = (names = ''): string[] => (names ? names.split(',') : [])
