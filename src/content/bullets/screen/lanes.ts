/**
 * Distances between two lanes, and between two bullets (comments that fly over a video) in a lane.
 * All lengths in this file are in pixels, all speeds in pixels per second.
 */
export type Margin = readonly [lane: number, bullet: number]

interface LayerOptions {
  /** Part of the layer's height that bullets may use, from 0 to 1. */
  area: number
  hasSecurity: boolean
  hasFirstMargintop: boolean
  margin: Margin
}

function usableHeight(height: number, options: LayerOptions): number {
  if (options.area !== 1) return height * options.area
  return height - (options.hasSecurity ? height * 0.15 : options.margin[0])
}

/**
 * Ignores the margin above the first lane, so the last lane may not fit: check it with `laneFits`.
 * `pitch` is a bullet's height plus the gap below it.
 */
export const countLanes = (height: number, pitch: number, options: LayerOptions): number =>
  Math.max(0, Math.floor((usableHeight(height, options) + options.margin[0]) / pitch))

export const laneTop = (lane: number, pitch: number, options: LayerOptions): number =>
  pitch * lane + (options.hasFirstMargintop ? options.margin[0] : 0)

export function laneFits(
  lane: number,
  height: number,
  pitch: number,
  options: LayerOptions,
): boolean {
  const bottom = laneTop(lane, pitch, options) + pitch - options.margin[0]
  return bottom <= usableHeight(height, options)
}

export const bulletSpeed = (width: number, base: number, factor: number): number =>
  base * factor + 20 * Math.log(width)

interface Flight {
  speed: number
  /** Width of the layer when the bullet started. */
  screenWidth: number
  width: number
  /** Value of the speed setting when the bullet started. */
  factor: number
}

/** Longer bullets are faster: they get a larger gap, so that they don't reach the one ahead. */
export function gapBehind(ahead: Flight | undefined, next: Flight, margin: Margin): number {
  if (!ahead) return 0
  const [, minimum] = margin
  if (next.width <= ahead.width || next.factor !== ahead.factor) return minimum
  const crossing = ahead.screenWidth / ahead.speed
  return Math.max(minimum, Math.ceil(crossing * next.speed - next.screenWidth))
}

/**
 * Returns the lanes in which the next bullet may start, fullest first, so that few lanes are used.
 * `tails` contains the right end of the last bullet in each used lane: 0 or less after it has left
 * the video, null while it is still entering.
 */
export function lanesToTry(tails: (number | null)[], laneCount: number): number[] {
  const free: { lane: number; tail: number }[] = []
  for (const [lane, tail] of tails.slice(0, laneCount).entries()) {
    if (tail === null) continue
    free.push({ lane, tail })
    if (tail <= 0) break
  }
  if (free.length) return free.sort((a, b) => b.tail - a.tail).map(({ lane }) => lane)
  return tails.length < laneCount ? [tails.length] : []
}
