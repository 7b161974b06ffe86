import { highResNow } from '../clock'
import { sdkLog } from '../log'
import type { Core, Plugin } from '../types'
import { reportException } from './exceptionEvent'

enum DetectStatus {
  PROCESSING = 0,
  DONE = 1,
}

type Point = [x: number, y: number]

const IDLE_TIMEOUT = 3000
const WIDE_SCREEN = 1000

const canDetect = () =>
  typeof document.elementsFromPoint === 'function' &&
  typeof window.requestIdleCallback === 'function'

/** Checks after each page view whether the page shows only its background. */
export class TrackWhiteScreenPlugin implements Plugin {
  name = 'TrackWhiteScreenPlugin'
  whiteScreenPointThreshold = 0.8
  whiteScreenMaxDetectTime = 30000
  whiteScreenDuration = 5000
  whiteScreenPoints = ''
  whiteScreenDomSelectors = ['#app', '#root']
  TARGET_DOM_TAG_NAME = ['BODY', 'HTML']
  pointsPos: Point[] = []
  targetDomIds?: string[]
  targetDomClassNames: string[] = []
  status = DetectStatus.DONE
  startTime?: number
  private idleCallback = 0
  private core!: Core

  apply(core: Core): void {
    this.core = core
    const { config } = core
    this.whiteScreenPointThreshold =
      config.whiteScreenPointThreshold ?? this.whiteScreenPointThreshold
    this.whiteScreenMaxDetectTime = config.whiteScreenMaxDetectTime ?? this.whiteScreenMaxDetectTime
    this.whiteScreenPoints =
      config.whiteScreenPoints || (screen.width >= WIDE_SCREEN ? '9*9*9' : '3*5*5')
    this.whiteScreenDomSelectors.push(...(config.whiteScreenDomSelectors ?? []))
    this.pointsPos = this.getSamplePointsPos(...this.whiteScreenPoints.split('*').map(Number))
  }

  beforeTrackPv(): void {
    this.stopDetect()
    this.continuousDetectWhiteScreen()
  }

  /** Returns the points to check: on a cross and both diagonals, with their centre only once. */
  getSamplePointsPos(a = 9, b = 9, c = 9): Point[] {
    const { innerWidth: width, innerHeight: height } = window
    const centre: Point = [width / 2, height / 2]
    const line = (count: number, place: (part: number) => Point) =>
      Array.from({ length: count }, (_, i) => place((i + 1) / (count + 1)))
    const isOff = ([x, y]: Point) => Math.abs(x - centre[0]) > 1 || Math.abs(y - centre[1]) > 1
    return [
      ...line(a, (part) => [part * width, centre[1]]),
      ...line(b, (part) => [centre[0], part * height]),
      ...line(c, (part) => [part * width, part * height]),
      ...line(c, (part) => [part * width, (1 - part) * height]),
    ]
      .filter(isOff)
      .concat([centre])
  }

  hitDomByClassName(element: Element, classNames: string[]): boolean {
    const given = element.getAttribute('class') ?? ''
    return classNames.some((name) => given.includes(name))
  }

  checkInvalidElement(element?: Element): 0 | 1 {
    const isBlank =
      !element ||
      this.TARGET_DOM_TAG_NAME.includes(element.tagName) ||
      this.targetDomIds?.includes(element.id) ||
      this.hitDomByClassName(element, this.targetDomClassNames)
    return isBlank ? 1 : 0
  }

  singleDetectWhiteScreen(): boolean {
    try {
      if (!this.targetDomIds) {
        const named = (mark: string) =>
          this.whiteScreenDomSelectors
            .filter((selector) => selector.startsWith(mark) && selector.length > 1)
            .map((selector) => selector.slice(1))
        this.targetDomIds = named('#')
        this.targetDomClassNames = named('.')
      }
      const blank = this.pointsPos.reduce<number>(
        (sum, [x, y]) => sum + this.checkInvalidElement(document.elementsFromPoint(x, y)[0]),
        0,
      )
      return blank / this.pointsPos.length > this.whiteScreenPointThreshold
    } catch (error) {
      sdkLog.error(error)
      return false
    }
  }

  continuousDetectWhiteScreen(): void {
    if (!canDetect()) return
    this.status = DetectStatus.PROCESSING
    this.startTime = undefined
    const begin = highResNow()
    const sample = () => {
      const now = highResNow()
      if (now - begin >= this.whiteScreenMaxDetectTime) {
        this.stopDetect()
        return
      }
      const isWhite = this.singleDetectWhiteScreen()
      if (isWhite) this.startTime ??= now
      if (isWhite || this.startTime === undefined) next()
      else this.stopDetect()
    }
    const next = () => {
      this.idleCallback = window.requestIdleCallback(sample, { timeout: IDLE_TIMEOUT })
    }
    next()
  }

  stopDetect(): void {
    if (this.status === DetectStatus.DONE) return
    this.status = DetectStatus.DONE
    window.cancelIdleCallback(this.idleCallback)
    if (this.startTime === undefined) return
    const duration = highResNow() - this.startTime
    if (duration >= this.whiteScreenDuration) reportException(this.core, 'white', duration)
  }
}
