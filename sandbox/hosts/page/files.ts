/*
 * Simulates the phone's file system as a registry in `localStorage` that maps absolute paths to
 * sandbox URLs and sizes. The content itself is never stored: a copy is a second path to the same
 * URL, and `readBytes` fetches it. Picking files registers samples under new cache paths, which
 * the other functions then accept.
 */
import { refusal } from './calls'

interface StoredFile {
  url: string
  size: number
}

const registryKey = 'sandbox.files'
export const filesDir = '/data/zq/files/'
export const cacheDir = '/data/zq/cache/'
const samples = '/sandbox/hosts/files/'

const read = (): Record<string, StoredFile> => {
  try {
    return JSON.parse(localStorage.getItem(registryKey) ?? '{}')
  } catch {
    return {}
  }
}
const write = (files: Record<string, StoredFile>) =>
  localStorage.setItem(registryKey, JSON.stringify(files))

export function fullPath(path: string): string {
  const text = path.replace(/^zqfile:\/\//, '')
  const absolute = text.startsWith('/') ? text : filesDir + text.replace(/^\.\//, '')
  return absolute.replace(/\/{2,}/g, '/')
}

export const findFile = (path: string): StoredFile | undefined => read()[fullPath(path)]

export function addFile(path: string, file: StoredFile): string {
  const target = fullPath(path)
  // Reading and writing happen in one synchronous step, so the parallel additions in `pickFiles`
  // don't overwrite each other.
  write({ ...read(), [target]: file })
  return target
}

export function copyFile(from: string, to: string): string {
  const file = findFile(from)
  if (!file) throw refusal(`no such file: ${from}`)
  return addFile(to, file)
}

export function deleteFiles(path: string, wholeDirectory = false): void {
  const target = fullPath(path)
  // The slash limits a directory to its contents: deleting `/a/b` removes `/a/b/c`, but not
  // `/a/bc`.
  const isDeleted = (name: string) =>
    name === target || (wholeDirectory && name.startsWith(`${target.replace(/\/$/, '')}/`))
  write(Object.fromEntries(Object.entries(read()).filter(([name]) => !isDeleted(name))))
}

export const fileName = (path: string): string => path.slice(path.lastIndexOf('/') + 1)

/** Formats a size like the phone's file picker. */
export const sizeText = (bytes: number): string =>
  bytes < 10486 ? `${Math.round(bytes / 10.24) / 100}KB` : `${Math.round(bytes / 10485.76) / 100}M`

const photos = ['photo-1.jpg', 'photo-2.jpg', 'photo-3.jpg', 'photo-4.jpg']
const documents = ['会议纪要.pdf', '预算表.xlsx', '说明.txt']
let nextNames: string[] | undefined
let turn = 0

export function chooseNext(names: string[]): void {
  // Applies to the next pick only, which clears it.
  nextNames = names
}

async function sizeOf(url: string): Promise<number> {
  const response = await fetch(url, { method: 'HEAD' })
  // A missing or unreadable length counts as 0.
  return Number(response.headers.get('content-length')) || 0
}

function sampleFor(name: string): string {
  if (photos.includes(name)) return name
  // Names without a sample of their own borrow one of a similar type, so a chosen `x.png` shows
  // the first photo.
  if (/\.(jpe?g|png|gif|heic|heif|webp)$/i.test(name)) return photos[0]
  if (/\.(mp4|mov|webm)$/i.test(name)) return 'clip.mp4'
  return /\.pdf$/i.test(name) ? 'paper.pdf' : 'text.txt'
}

/** Simulates the phone's file picker, which copies the selected files into the cache. */
export async function pickFiles(kind: 'image' | 'video' | 'file', count: number) {
  const candidates = { image: photos, video: ['clip.mp4'], file: documents }[kind]
  // Returns up to three files, so that pages show a list.
  const defaultNames = Array.from(
    { length: Math.min(count, kind === 'video' ? 1 : 3) },
    (_, index) => candidates[(turn + index) % candidates.length],
  )
  const names = nextNames ?? defaultNames
  // Successive picks rotate through the samples: the first of several photos returns 1, 2 and 3,
  // the next 4, 1 and 2. Names set by `chooseNext` don't advance the rotation.
  turn += nextNames ? 0 : defaultNames.length
  nextNames = undefined
  const stamp = Date.now().toString(36)
  return Promise.all(
    names.slice(0, count).map(async (name, index) => {
      const url = samples + sampleFor(name)
      const size = await sizeOf(url)
      // The index gives each file its own folder, so equal names in one pick stay separate.
      return { path: addFile(`${cacheDir}${stamp}${index}/${name}`, { url, size }), name, size }
    }),
  )
}

export async function readBytes(path: string): Promise<Blob> {
  const file = findFile(path)
  if (!file) throw refusal(`no such file: ${path}`)
  return (await fetch(file.url)).blob()
}
