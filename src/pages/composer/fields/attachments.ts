/*
 * Checks picked files, turns them into entries that track an upload, and serializes the uploaded
 * ones for sending. `toAttachment` checks nothing itself, so a file has to pass
 * `attachmentProblem` before. Both problem functions return '' when nothing is wrong.
 */
import type { PickedFile } from '#host'
import type { Id } from '../../../core/records'
import { createUuid } from '../../../core/text/ids'
import { isImageFileName } from '../../../core/text/markupText'

export interface ComposerAttachment extends PickedFile {
  id: string
  fileName: string
  extension: string
  /** Path of a copy, because the phone may delete the picked file. */
  localPath?: string
  type: 'IMAGE' | 'FILE'
  /** 0 uploading, 1 uploaded, -1 failed. */
  uploadState: 0 | 1 | -1
  uploadRes?: { attachmentId?: Id; id?: Id }
}

export const MAX_ATTACHMENTS = 9

const extensions = 'doc docx xls xlsx ppt pptx pdf mp3 jpg png gif jpeg bmp webp'.split(' ')

/** The apps that pick the files return their sizes as text: "12B", "800KB", "19.99M". */
function isSmallEnough(fileSize: unknown): boolean {
  // Without a match `unit` is undefined, so "1.2G" or a missing size counts as too large. Only
  // megabytes are compared: "19.99M" passes, "20M" doesn't.
  const [, size, unit] = /^([\d.]+) ?(k?b|mb?)$/i.exec(String(fileSize)) ?? []
  return Boolean(unit) && (!/m/i.test(unit) || Number(size) < 20)
}

export function attachmentProblem({ extension = '', fileSize }: PickedFile): string {
  if (!extensions.includes(extension.toLowerCase())) return '不支持该类型附件'
  return isSmallEnough(fileSize) ? '' : '上传附件最大不能超过20MB'
}

/**
 * Adds the missing B to a size, so "19.99M" becomes "19.99MB" while "800KB" stays as it is.
 */
export const toAttachment = (file: PickedFile): ComposerAttachment => ({
  ...file,
  id: createUuid(),
  fileName: file.fileName ?? '',
  extension: file.extension ?? '',
  fileSize: String(file.fileSize).replace(/m$/i, '$&B'),
  type: isImageFileName((file.extension ?? '').toLowerCase()) ? 'IMAGE' : 'FILE',
  uploadState: 0,
})

export function attachmentsProblem(list: ComposerAttachment[]): string {
  // The first unfinished entry decides the message, whether it is still uploading or has failed.
  const unfinished = list.find(({ uploadState }) => uploadState !== 1)
  if (!unfinished) return ''
  return unfinished.uploadState === 0
    ? '附件未上传完成，请等待或者删除后重新上传'
    : '上传附件失败 ，请点击重试或者删除后重新上传'
}

export const sentAttachments = (list: ComposerAttachment[]): string =>
  JSON.stringify(
    list
      .filter(({ uploadRes }) => uploadRes)
      .map(({ uploadRes, type }) => ({ id: uploadRes?.attachmentId || uploadRes?.id, type })),
  )

/**
 * Ten characters stay whole; "abcdefghijk" has eleven and becomes "abcde...ghijk".
 */
export const shortName = (name: string): string =>
  name.length > 10 ? `${name.slice(0, 5)}...${name.slice(-5)}` : name
