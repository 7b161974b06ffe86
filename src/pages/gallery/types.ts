import type { Flag, Id, Post } from '../../core/records'

/** An image that the PC site shows. This program shows its details beside it, in an iframe. */
export interface GalleryImage {
  id?: Id
  url?: string
  fileName?: string
  downloadUrl?: string
  urlSmall?: string
  width?: number
  height?: number
  extension?: string
  /** Bytes. */
  size?: number
  downloadCount?: number
  description?: string
  /** Not 0: the company may use the image in its marketing. */
  isAuthorized?: number | string
  author?: string
  captureYear?: string
  /** Ids of all images in the post. */
  imgIds?: Id[]
  /** For each of `imgIds`, a text that identifies its URL in `GalleryPost.gallerySourceUrl`. */
  sourceImgIds?: string[]
}

/** The names and ids of tags and categories are separated by commas, in the same order. */
export interface GalleryPost extends Post {
  galleryTagName?: string
  galleryTagId?: string
  tagCategoryName?: string
  tagCategoryId?: string
  /** URLs that the post's images were taken from, separated by commas. */
  gallerySourceUrl?: string
  allowWritePost?: Flag
  isForbidFavorite?: Flag | boolean
}

export interface ImageInfoPayload {
  topic?: GalleryPost
  img?: GalleryImage
  /** Not 0: the user is an administrator of the gallery. */
  isImageAdmin?: number
  favoriteStatus?: unknown
}

/** A tag ("1") or category ("2"). `idx` is its position in the lists of `GalleryPost`. */
export interface GalleryLink {
  type: '1' | '2'
  idx: number
  keyword: string
}
