/*
 * Makes the pictures, videos, attachments and fields that seeds are built from, and the markers
 * that place them in a text. A record and its marker are tied only by the id, so a text must use
 * the id of a record in the same post. Where a function takes `more`, those values override the
 * defaults.
 */
import type {
  AttachmentEntry,
  Id,
  PostAttachment,
  PostField,
  PostImage,
  PostVideo,
} from '../../../src/core/records'
import { pictureUrl } from './addresses'

export interface MediaKit {
  images: PostImage[]
  videos: PostVideo[]
  attachments: PostAttachment[]
}

export const mediaFile = (name: string) => `/qzmedia/files/${name}`

/**
 * `as const` keeps the sizes as fixed pairs. `Film` comes from the keys, so a new film only needs
 * an entry here.
 */
const films = {
  day: { name: '园区的一天.mp4', time: '0:26', scene: 'campus-7', size: [640, 360] },
  dish: { name: '番茄牛腩煲.mp4', time: '0:14', scene: 'food-3', size: [720, 1280] },
  guide: { name: '新员工指南.mp4', time: '1:28', scene: 'poster-4', size: [640, 360] },
} as const
export type Film = keyof typeof films

export function video(id: Id, film: Film, more: Partial<PostVideo> = {}): PostVideo {
  const { name, time, scene, size } = films[film]
  const address = mediaFile(`${film}.mp4`)
  // The guide has a low and a high playlist and no medium address; the other films have only a
  // medium one.
  const urls =
    film === 'guide'
      ? { lowUrl: mediaFile('guide/low.m3u8'), highUrl: mediaFile('guide/high.m3u8') }
      : { mediumUrl: address }
  return {
    id,
    status: 1,
    publishStatus: 1,
    fileName: name,
    imgUrl: pictureUrl(scene, size[0], size[1]),
    ...urls,
    totalTime: time,
    openSubtitles: 1,
    allowSendSubtitles: 1,
    ...more,
  }
}

export const image = (
  id: Id,
  scene: string,
  width = 1200,
  height = 800,
  more: Partial<PostImage> = {},
): PostImage => ({
  id,
  url: pictureUrl(scene, width, height),
  width,
  height,
  status: 1,
  size: width * height * 0.3,
  extension: 'jpg',
  ...more,
})

/**
 * The mp4 entry is the file that the "day" film plays.
 */
export const fileByType: Record<string, string> = {
  pdf: 'timetable.pdf',
  docx: 'plan.docx',
  mp3: 'voice.mp3',
  mp4: 'day.mp4',
}

/**
 * Preview, duration and size follow from the extension, which must be in lower case. A name with
 * another extension or none gets 20480 bytes, no preview and a duration of 0.
 */
export const attachment = (id: Id, fileName: string): PostAttachment => ({
  id,
  fileName,
  status: 1,
  enablePreview: /\.(pdf|docx)$/.test(fileName) ? 1 : 0,
  mp3Duration: fileName.endsWith('.mp3') ? 42 : 0,
  fileSize: { pdf: 138054, docx: 1203, mp3: 210645 }[fileName.split('.').pop() ?? ''] ?? 20480,
})

// Texts contain these markers, which the client replaces by pictures, videos and links to users.
export const markImage = ({ id, width, height }: PostImage) =>
  `[img::::${id}:::| style="width:${width}px;height:${height}px;"::]`
export const markVideo = (id: Id) => `[::::video::${id}::::]`
/**
 * The space at the end separates the name from the text that follows.
 */
export const mention = (maskName: string, maskId: Id) =>
  `[at::::maskName=${maskName}::::maskId=${maskId}::::] `

/**
 * Values other than strings are stored as JSON. `fieldId` stays empty until `createEntry` numbers
 * the fields of the post.
 */
export const field = (
  fieldType: PostField['fieldType'],
  fieldValue: unknown,
  fieldName = '',
): PostField => ({
  fieldId: '',
  fieldType,
  fieldName,
  fieldValue: typeof fieldValue === 'string' ? fieldValue : JSON.stringify(fieldValue),
})

export const files = (...entries: AttachmentEntry[]) => field('ATTACHMENT', entries, '附件')
