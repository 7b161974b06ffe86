/*
 * Builds the inline style of an emoji. Type 1 gets a fixed square from the appearance rules; other
 * types take their size from the file name, limited to the viewport, or a 24 pixel square if the
 * name has none.
 */
import { appearanceRules } from '#appearanceRules'

/** Reads the size from a file name like "smile_120x80.png". */
function sizeInUrl(url: string): { width: number; height: number } | undefined {
  // Starts at the first underscore of the whole address, so a_b/c_120x80.png gives b/c_120x80,
  // which doesn't match.
  const name = url.slice(url.indexOf('_') + 1, url.lastIndexOf('.'))
  const [, width, height] = /^(\d+)x(\d+)(?:x|$)/.exec(name) ?? []
  // A width of 0 counts as no size, which also prevents a division by zero in emojiStyle.
  return Number(width) ? { width: Number(width), height: Number(height) } : undefined
}

export function emojiStyle(
  { url, type, emojiType }: { url: string; type: string; emojiType: string },
  viewportWidth: number,
): string {
  const base = 'display: inline-block;margin-right: 2px;'
  if (Number(emojiType) === 1) {
    const { reply, other } = appearanceRules.smallEmoji
    const side = type === 'commentReply' ? reply : other
    return `${base}vertical-align: middle;margin-top: -3px;width:${side}px;height:${side}px;`
  }
  const size = sizeInUrl(url)
  const width = size && Math.min(size.width, viewportWidth - (type === 'topic' ? 32 : 64))
  // Keeps the proportions: 600x300 limited to 343 gives 300 * 343 / 600 = 171.5.
  const height = size && width && (size.height * width) / size.width
  return `${base}vertical-align: bottom;width:${width ?? 24}px;height:${height ?? 24}px;`
}
