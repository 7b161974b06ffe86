/*
 * Turns an image's data into display texts and finds the URL that it comes from.
 */
import type { GalleryImage } from './types'

export function formatImageSize(bytes = 0): string {
  const kilobytes = bytes / 1024
  if (kilobytes >= 1024) return `${(kilobytes / 1024).toFixed(1)}MB`
  // 103 bytes become "0.1KB", but 102 are just below 0.1 and stay "102B".
  return kilobytes >= 0.1 ? `${kilobytes.toFixed(1)}KB` : `${bytes}B`
}

/** `addresses`: URLs that the images of the post come from, separated by commas. */
export function findSourceAddress(
  { id = '', imgIds, sourceImgIds }: GalleryImage,
  addresses = '',
): string {
  if (!imgIds || !addresses) return ''
  // `imgIds` and `sourceImgIds` belong together by position.
  const index = imgIds.findIndex((imgId) => String(id).includes(String(imgId)))
  const key = sourceImgIds?.[index] ?? ''
  return addresses.split(',').find((address) => address.includes(key)) ?? ''
}

export const splitNames = (names = ''): string[] => (names ? names.split(',') : [])
