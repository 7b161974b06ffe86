/*
 * Rebuilds the fields of a native draft in the format that this composer's fields use.
 * `convertNativeDraftFields` picks a converter by field type, and the converters turn local paths
 * into file entries with new ids and JSON text into lists. Unreadable JSON gives an empty value
 * instead of an error, so one damaged field doesn't stop the others from being converted.
 */
import { host } from '#host'
import { LOCAL_FILE_SCHEME } from '../../core/env'
import type { FieldType } from '../../core/records'
import { getFileExtension, getFileNameFromPath } from '../../core/text/fileNames'
import { createUuid } from '../../core/text/ids'
import { escapeAttribute, escapeHtml, isImageFileName } from '../../core/text/markupText'
import type { FieldEntry } from './types'

/**
 * A picture, video or emoji in a draft of the community app's own composer. The draft's text
 * contains one character in its place.
 */
interface NativeDraftSpan {
  type: string
  /**
   * A path for pictures, "path|cover" for videos, and the value of the `data` attribute for
   * emojis.
   */
  draftValue: string
  /**
   * Index in the text of the character that the span replaces.
   */
  start: number
}

type NativeField = FieldEntry & { fieldValue?: unknown }

const localFile = (path: string) => ({
  id: createUuid(),
  fileName: getFileNameFromPath(path),
  localPath: path,
})

/**
 * Takes JSON text or a list that is already parsed. Anything else gives an empty list, so callers
 * can map the result without checks.
 */
function parseList<T>(json: unknown): T[] {
  try {
    const list: unknown = typeof json === 'string' ? JSON.parse(json) : json
    return Array.isArray(list) ? list : []
  } catch {
    return []
  }
}

/**
 * Escaping has to come first, or the inserted line breaks would be escaped as well.
 */
const toHtml = (text: string): string => escapeHtml(text).replace(/\r?\n/g, '<br>')

function convertNativeContent({ fieldValue, options }: NativeField) {
  const text = String(fieldValue ?? '')
  const imgList: object[] = []
  const videoList: object[] = []

  const writers: Record<string, (value: string) => string> = {
    EmojiCustomSpan: (value) =>
      `<img data-img-type="emoji" data="${escapeAttribute(value)}" alt="[emoji:${escapeAttribute(value)}]" class="editor-emoji">`,
    ImageCustomSpan(value) {
      const image = { ...localFile(value), fileUri: LOCAL_FILE_SCHEME + value, uploadState: 0 }
      // The entry in the list and the element in the HTML share this id, which ties them together.
      imgList.push(image)
      return `<qz-editor-img contenteditable="false" id="${image.id}"></qz-editor-img>`
    },
    VideoCustomSpan(value) {
      // Without a "|", `cover` is undefined and the video is stored without one.
      const [path, cover] = value.split('|')
      const video = { ...localFile(path), fileUri: path }
      videoList.push(
        cover
          ? { ...video, cover: { fileUri: LOCAL_FILE_SCHEME + cover, localPath: cover } }
          : video,
      )
      return `<qz-editor-video contenteditable="false" id="${video.id}"></qz-editor-video>`
    },
  }

  const json = options?.[0]?.optionValue
  const spans = parseList<NativeDraftSpan>(json)
  if (json && !spans.length) host.logInfo('compatibleCont')
  let innerHTML = ''
  let end = 0
  // Sorting lets one pass copy the text between the spans. For "a_b" with a span at 1, it writes
  // "a" and the markup, sets `end` to 2, and the rest adds "b". A second span at 1 is skipped,
  // because its character is already used. A span of unknown type loses its character but keeps
  // the text around it.
  for (const { type, draftValue, start } of spans.sort((a, b) => a.start - b.start)) {
    if (start < end) continue
    innerHTML += toHtml(text.slice(end, start)) + (writers[type]?.(String(draftValue)) ?? '')
    end = start + 1
  }
  // Without spans `end` is still 0, so this converts the whole text.
  innerHTML += toHtml(text.slice(end))
  return { innerHTML, imgList, videoList, replaceEmoji: true }
}

const convertNativeAttachments = ({ fieldValue }: NativeField) =>
  parseList<{ draftPath: string }>(fieldValue).map(({ draftPath }) => {
    const file = localFile(draftPath)
    return {
      ...file,
      filePath: draftPath,
      extension: getFileExtension(file.fileName),
      type: isImageFileName(file.fileName) ? 'IMAGE' : 'FILE',
    }
  })

const convertNativeVideo = ({ fieldValue }: NativeField) =>
  fieldValue ? { ...localFile(String(fieldValue)), tempFilePath: String(fieldValue) } : undefined

/** This cover is not uploaded. Only choosing a cover uploads it, so the user must choose again. */
const convertNativeVideoCover = ({ fieldValue }: NativeField) =>
  fieldValue ? { fileUri: LOCAL_FILE_SCHEME + String(fieldValue) } : undefined

/**
 * An `optionNum` of 1 gives `idRadio` 1 and any other number gives 2, while `optionNum` itself is
 * kept.
 */
const convertNativeVote = ({ fieldValue }: NativeField) =>
  parseList<{ subject: string; optionNum: number; options: unknown }>(fieldValue).map(
    ({ subject, optionNum, options }) => ({
      type: 'TEXT',
      subject,
      optionNum,
      idRadio: optionNum === 1 ? 1 : 2,
      isShowSetting: false,
      isShowCounter: false,
      isShowPla: false,
      options,
    }),
  )

/**
 * The JSON text "null" parses without an error, which is why the result is read with `?.`.
 */
function convertNativeValidityPeriod({ fieldValue }: NativeField): string {
  try {
    return (JSON.parse(String(fieldValue)) as { optionId?: string } | null)?.optionId ?? ''
  } catch {
    return ''
  }
}

const convertNativePictures = ({ fieldValue }: NativeField) =>
  parseList<string>(fieldValue).map((path) => {
    const fileUri = LOCAL_FILE_SCHEME + path
    return { ...localFile(path), fileUri, url: fileUri, tempFilePath: path, uploadState: 0 }
  })

const converters: Partial<Record<FieldType, (field: NativeField) => unknown>> = {
  CONTENT: convertNativeContent,
  ATTACHMENT: convertNativeAttachments,
  VIDEO: convertNativeVideo,
  VIDEO_COVER: convertNativeVideoCover,
  VOTE: convertNativeVote,
  VALIDITY_PERIOD_CUSTOMIZED: convertNativeValidityPeriod,
  PICTURE: convertNativePictures,
}

/** Converts drafts from the community app's own composer, which stores fields in another format. */
export const convertNativeDraftFields = (fields: unknown): FieldEntry[] =>
  (Array.isArray(fields) ? (fields as NativeField[]) : []).map((field) => {
    const { fieldId, fieldType, fieldValue, options } = field
    // Types without a converter keep their value unchanged.
    const convert = converters[fieldType]
    return { fieldId, fieldType, fieldValue: convert ? convert(field) : fieldValue, options }
  })
