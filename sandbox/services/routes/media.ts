/*
 * Serves pictures, attachments and other media files, and takes in uploads. `store` keeps the
 * bytes of an upload on a shelf of the world under a new id, and the image and attachment handlers
 * add a record under the same id. Later requests look among the uploads first and fall back to a
 * generated picture or a file from the media folder. Uploads and files go out through `sendBytes`,
 * which handles ranges.
 */
import { existsSync, readFileSync } from 'node:fs'
import { dirname, extname, join, normalize } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Id, PostAttachment, PostImage } from '../../../src/core/records'
import { type Call, get, post, type Route, ServiceError } from '../call'
import { pictureUrl } from '../data/addresses'
import { fileByType } from '../data/media'
import { officeDocument, officeViewerScript } from '../officeViewer'
import { picture } from '../pictures'

/**
 * Resolved from the location of this module, so it does not depend on the directory in which the
 * process was started.
 */
const folder = join(dirname(fileURLToPath(import.meta.url)), '../../media')

/**
 * The keys have the form that `extname` returns, with the dot, and are matched by case. That is
 * why `sendPicture` lowers the name of an upload before it sends it.
 */
const types: Record<string, string> = {
  '.mp4': 'video/mp4',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.ts': 'video/mp2t',
  '.mp3': 'audio/mpeg',
  '.pdf': 'application/pdf',
  '.gif': 'image/gif',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
}

/** Supports range requests, which players need to seek. */
export function sendBytes(
  request: Request,
  bytes: Uint8Array<ArrayBuffer>,
  name: string,
  more = {},
) {
  // `more` is spread last, so a caller can replace these defaults.
  const headers: Record<string, string> = {
    'Accept-Ranges': 'bytes',
    'Content-Type': types[extname(name)] ?? 'application/octet-stream',
    'Cache-Control': 'max-age=600',
    ...more,
  }
  // A header with several ranges, such as `bytes=0-1,5-6`, does not match. Both parts are then
  // undefined and the whole content is sent with status 200.
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.get('range') ?? '') ?? []
  // The parts are still text here, so `0` counts as present and `bytes=0-` gets a partial
  // response.
  if (!first && !last) return new Response(bytes, { headers })
  // A number after the dash alone asks for the final bytes: `bytes=-500` of 2000 starts at 1500.
  // `Math.max` covers a request for more bytes than there are.
  const from = first ? Number(first) : Math.max(0, bytes.length - Number(last))
  // `to` is the last byte included, cut to the end of the content: `bytes=1000-5000` of 2000 gives
  // 1000 to 1999.
  const to = first && last ? Math.min(Number(last), bytes.length - 1) : bytes.length - 1
  headers['Content-Range'] =
    from > to ? `bytes */${bytes.length}` : `bytes ${from}-${to}/${bytes.length}`
  // The range is empty if it starts past the end, as `bytes=2000-` of 2000 does, or if it runs
  // backwards. Otherwise 1 is added because `subarray` excludes its end.
  return from > to
    ? new Response(null, { status: 416, headers })
    : new Response(bytes.subarray(from, to + 1), { status: 206, headers })
}

function sendFile(request: Request, name: string, more = {}): Response {
  // The slash in front makes the name absolute, so `normalize` drops `..` steps that would climb
  // above the root: `../a.mp4` becomes `/a.mp4` and stays within `folder`.
  const path = join(folder, normalize(`/${name}`))
  if (!existsSync(path)) return new Response('Not found', { status: 404 })
  return sendBytes(request, new Uint8Array(readFileSync(path)), name, more)
}

/**
 * The name is kept with the bytes because its extension decides the content type when they are
 * sent back.
 */
interface Upload {
  bytes: Uint8Array<ArrayBuffer>
  name: string
}

/**
 * The three shelves share ids: the bytes are in `uploads`, and the record that describes them is
 * in `images` or `files` under the same id.
 */
const uploads = (call: Call) => call.world.shelf('uploads', () => new Map<Id, Upload>())
export const uploadedImages = (call: Call) =>
  call.world.shelf('images', () => new Map<Id, PostImage>())
export const uploadedFiles = (call: Call) =>
  call.world.shelf('files', () => new Map<Id, PostAttachment>())

/**
 * Reads the size from the header without decoding the picture. Content that is neither PNG nor
 * JPEG, or has no frame header within reach, counts as 800 by 600.
 */
function sizeOf(bytes: Uint8Array<ArrayBuffer>): [width: number, height: number] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  // A PNG has its width and height at fixed offsets as big-endian numbers, which is how `DataView`
  // reads by default.
  if (bytes.length > 24 && view.getUint32(0) === 0x89504e47)
    return [view.getUint32(16), view.getUint32(20)]
  // Walks over the segments of a JPEG, starting after its two opening bytes. The length at `at +
  // 2` includes itself but not the two bytes of the marker, hence the extra 2: a segment at 2 with
  // length 16 is followed by one at 20. The bound keeps the reads below inside the content.
  for (let at = 2; bytes[0] === 0xff && at + 9 < bytes.length; at += 2 + view.getUint16(at + 2)) {
    const mark = bytes[at + 1]
    // Markers from 0xc0 to 0xcf start a frame, except for these three, whose segments do not
    // contain a picture size.
    const isFrame = mark >= 0xc0 && mark <= 0xcf && mark !== 0xc4 && mark !== 0xc8 && mark !== 0xcc
    // A JPEG frame stores the height before the width, so the offsets are swapped to return the
    // width first.
    if (isFrame) return [view.getUint16(at + 7), view.getUint16(at + 5)]
  }
  return [800, 600]
}

async function store(call: Call): Promise<Upload & { id: Id }> {
  // Comes before the body is read, so that nothing is stored if it throws.
  call.member()
  const file = (await call.request.formData()).get('file')
  if (!file) throw new ServiceError('55050', '没有收到文件')
  // Pages for old versions of the app send a picture as text, in a data URL.
  const blob = typeof file === 'string' ? await (await fetch(file)).blob() : file
  // A data URL has no file name. This one supplies the extension that is used for the address and
  // the content type.
  const name = typeof file === 'string' ? 'picture.png' : file.name
  const upload = { bytes: new Uint8Array(await blob.arrayBuffer()), name }
  const id = call.world.nextId()
  uploads(call).set(id, upload)
  return { ...upload, id }
}

async function uploadImage(call: Call) {
  const { id, bytes, name } = await store(call)
  const [width, height] = sizeOf(bytes)
  // `photo.JPG` gives `jpg`, and so does a name without an extension.
  const extension = extname(name).slice(1).toLowerCase() || 'jpg'
  // `sendPicture` recognises an upload by `upload-` and its id at the start of the file name, so
  // the two have to change together.
  const url = pictureUrl(`upload-${id}`, width, height, extension)
  uploadedImages(call).set(id, { id, url, width, height, status: 1, size: bytes.length, extension })
  return { id, url, width, height }
}

/** The URL can end in "@width-height-quality-f" and a second extension, to request another size. */
function sendPicture(call: Call, address: string): Response {
  const [file, size] = address.split('@')
  // `300-200-80-f.png` gives 300 and 200; the remaining parts are ignored. Without a size the
  // width is 0 and the height undefined.
  const [width, height] = (size ?? '').split('-').map(Number)
  const upload = uploads(call).get(/^upload-(\d+)/.exec(file)?.[1] ?? '')
  // An uploaded picture is sent as it was received, whatever size the address asks for.
  if (upload) return sendBytes(call.request, upload.bytes, upload.name.toLowerCase())
  return new Response(picture(file, { width, height }), {
    headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' },
  })
}

/**
 * Searches the attachments of the posts. An unknown id gets a PDF name, so callers have an
 * extension to work with.
 */
const attachmentName = (call: Call, id: Id): string => {
  for (const { post } of call.world.posts.values())
    for (const file of post.attachments) if (file.id === id) return file.fileName
  return '附件.pdf'
}

function sendAttachment(call: Call, disposition: 'attachment' | 'inline') {
  const id = call.at.attachmentId
  const upload = uploads(call).get(id)
  const name = upload?.name ?? attachmentName(call, id)
  // Header values cannot hold Chinese characters directly. The `filename*` form takes the name as
  // percent-encoded UTF-8.
  const more = {
    'Content-Disposition': `${disposition}; filename*=UTF-8''${encodeURIComponent(name)}`,
  }
  // Without uploaded bytes, a file from the media folder stands in, chosen by the extension of the
  // name. The headers still give the attachment's own name.
  return upload
    ? sendBytes(call.request, upload.bytes, name, more)
    : sendFile(call.request, fileByType[extname(name).slice(1)] ?? 'timetable.pdf', more)
}

export const mediaRoutes: Route[] = [
  get('/qzmedia/files/:name{.+}', ({ request, at }) => sendFile(request, at.name)),
  ...['/qzmedia/tinyimage', '/tinyimage', '/qztinyimage'].map((path) =>
    get(`${path}/:name{.+}`, (call) => sendPicture(call, call.at.name)),
  ),
  // Logos of groups have URLs of another form: a folder for each picture, a file without extension.
  get('/qzmedia/stored/:name/:file', (call) =>
    sendPicture(call, call.at.file.replace('origin_file', call.at.name)),
  ),
  get('/static/js/web-office-sdk-v1.1.17.umd.js', ({ request }) =>
    sendBytes(request, new TextEncoder().encode(officeViewerScript), 'viewer.js'),
  ),
  get('/static/:name{.+}', (call) => {
    // `(@|$)` lets a size suffix follow the extension. The name may contain folders, of which
    // `sendPicture` gets just the last part.
    const isPicture = /\.(png|jpe?g|gif|webp|svg)(@|$)/.test(call.at.name)
    return isPicture
      ? sendPicture(call, call.at.name.split('/').pop() ?? '')
      : new Response('Not found', { status: 404 })
  }),
  get('/qzmedia/office/view', (call) => {
    const { id } = call.query
    // The viewer page loads the content from the `play` route, which sends it inline.
    const file = `/qzmedia/app/user/v1/attachments/${encodeURIComponent(id)}/play`
    return new Response(officeDocument(attachmentName(call, id), file), {
      headers: { 'Content-Type': 'text/html; charset=utf-8' },
    })
  }),
  get('/qzmedia/app/user/v1/attachments/preview', (call) => {
    const id = call.query.attachmentId
    if (/\.(zip|rar)$/.test(attachmentName(call, id)))
      throw new ServiceError('55060', '该文件不支持在线预览')
    // `wpsUrl` is JSON inside JSON: a text that has to be parsed a second time to get at the
    // address.
    return {
      wpsUrl: JSON.stringify({ url: `/qzmedia/office/view?id=${encodeURIComponent(id)}` }),
      cloudToken: 'sandbox',
    }
  }),
  get('/qzmedia/app/user/v1/attachments/:attachmentId/download', (call) =>
    sendAttachment(call, 'attachment'),
  ),
  get('/qzmedia/app/user/v1/attachments/:attachmentId/play', (call) =>
    sendAttachment(call, 'inline'),
  ),
  post('/qzmedia/app/user/v1/attachments/:sectionId/upload', async (call) => {
    const { id, name, bytes } = await store(call)
    uploadedFiles(call).set(id, { id, fileName: name, status: 1, fileSize: bytes.length })
    return { id }
  }),
  ...[
    '/qzapi/app/user/v1/base/image/upload',
    '/qzapi/app/user/v1/images/:sectionId/upload',
    '/qzperson/app/user/v1/base/avatar/upload',
    '/qzrecommend/app/user/v1/recommend/image/upload',
  ].map((path) => post(path, uploadImage)),
]
