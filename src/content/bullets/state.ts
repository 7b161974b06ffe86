import { ref, shallowReactive } from 'vue'
import type { Bullet, Id, PostVideo } from '../../core/records'
import type { QzPlayer } from '../player/types'
import type { SendBulletBody } from './api'
import type { BulletScreen } from './screen/BulletScreen'

/** A bullet of the service, or one that the viewer has just sent. */
export interface ShownBullet extends Partial<Bullet> {
  content: string
  isMy: boolean
  isActive?: boolean
}

/** By second: "t12" holds those of second 12. */
export type Timeline = Record<string, ShownBullet[]>

const ofVideo = () => ({
  bulletTotalCount: 0,
  bulletTxt: '',
  videoId: '' as Id,
  /** Display settings of the service, kept as they come. */
  subTittleConfig: '',
  /** Null until the first answer. */
  subtitleData: null as Timeline | null,
  videoCurrTime: 0,
  currVideoData: null as PostVideo | null,
  /** Seconds whose bullets have been shown since the last jump. */
  tempAddArr: [] as number[],
})

/** One video at a time has bullets; every bar shows the same state. */
export const bulletStateData = shallowReactive({
  ...ofVideo(),
  showBullet: true,
  /** Under which the viewer writes. */
  maskId: '' as Id,
  qzBullet: null as BulletScreen | null,
  player: null as QzPlayer | null,
})

export const showBulletLoading = ref(false)
/** The input is open. */
export const bulletFieldFocus = ref(false)
export const bulletRef = ref<HTMLTextAreaElement | null>(null)

/** What the viewer sent and the video has not passed yet. */
let sentBullets: SendBulletBody[] = []
export const keepSentBullet = (bullet: SendBulletBody): void => void sentBullets.push(bullet)

export function findTNumData(timeline: Timeline | null, second: number): ShownBullet[] | null {
  return timeline?.[`t${second}`] ?? null
}

/** Puts a bullet first among those of its second. */
export function fileBullet(second: number, bullet: ShownBullet): void {
  const timeline = (bulletStateData.subtitleData ??= {})
  timeline[`t${second}`] = [bullet, ...(findTNumData(timeline, second) ?? [])]
}

/** Bullets of the viewer whose second is over fly again after a jump back, like any other. */
export function flushSentBullets(second: number): void {
  const isPast = (bullet: SendBulletBody) => bullet.second + 1 <= second
  for (const bullet of sentBullets.filter(isPast))
    fileBullet(bullet.second, { ...bullet, isActive: false })
  sentBullets = sentBullets.filter((bullet) => !isPast(bullet))
}

export function forgetVideo(): void {
  Object.assign(bulletStateData, ofVideo())
  sentBullets = []
}

export function setData(video: PostVideo): void {
  if (video.id && video.id !== bulletStateData.videoId) forgetVideo()
  bulletStateData.currVideoData = video
  if (video.id) bulletStateData.videoId = video.id
}
