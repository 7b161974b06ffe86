/**
 * How bullets share the picture without ever touching. Lengths in pixels, speeds in pixels per
 * second; a margin is [between two lanes, between two bullets of one lane].
 */
export type Margin = readonly [lane: number, bullet: number]

interface LayerOptions {
  /** The part of the layer's height that bullets may use. */
  area: number
  hasSecurity: boolean
  hasFirstMargintop: boolean
  margin: Margin
}

function usableHeight(height: number, options: LayerOptions): number {
  if (options.area !== 1) return height * options.area
  return height - (options.hasSecurity ? height * 0.15 : options.margin[0])
}

/** How many bullets of one second are offered a place; `pitch` is a bullet and the gap below it. */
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

/** Longer texts fly faster. */
export const bulletSpeed = (width: number, base: number, factor: number): number =>
  base * factor + 20 * Math.log(width)

interface Flight {
  speed: number
  /** The layer's width when it started. */
  screenWidth: number
  width: number
  /** Bullets of different factors don't wait for each other. */
  factor: number
}

/** The room between a bullet and the one ahead, so that a faster one never reaches it in sight. */
export function gapBehind(ahead: Flight | undefined, next: Flight, margin: Margin): number {
  if (!ahead) return 0
  const [, least] = margin
  if (next.width <= ahead.width || next.factor !== ahead.factor) return least
  const crossing = ahead.screenWidth / ahead.speed
  return Math.max(least, Math.ceil(crossing * next.speed - next.screenWidth))
}

/**
 * The lanes to try, best first. `tails` has one entry for each lane in use: where its last bullet
 * ends, 0 or less when that has left, null while it still comes in.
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
