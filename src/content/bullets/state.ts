import { ref, shallowReactive } from 'vue'
import type { Bullet, Id, PostVideo } from '../../core/records'
import type { QzPlayer } from '../player/types'
import type { SendBulletBody } from './api'
import type { BulletScreen } from './screen/BulletScreen'

/** A comment that flies over a video: from the service, or just sent by the user. */
export interface ShownBullet extends Partial<Bullet> {
  content: string
  isMy: boolean
  isActive?: boolean
}

/** Bullets by second: "t12" contains those of second 12. */
export type Timeline = Record<string, ShownBullet[]>

const ofVideo = () => ({
  bulletTotalCount: 0,
  bulletTxt: '',
  videoId: '' as Id,
  subTittleConfig: '',
  subtitleData: null as Timeline | null,
  videoCurrTime: 0,
  currVideoData: null as PostVideo | null,
  /** Seconds whose bullets were shown since the last seek. */
  tempAddArr: [] as number[],
})

/** Shared by the player and all input fields: only the main video of a post has bullets. */
export const bulletStateData = shallowReactive({
  ...ofVideo(),
  showBullet: true,
  maskId: '' as Id,
  qzBullet: null as BulletScreen | null,
  player: null as QzPlayer | null,
})

export const showBulletLoading = ref(false)
export const bulletFieldFocus = ref(false)
export const bulletRef = ref<HTMLTextAreaElement | null>(null)

let sentBullets: SendBulletBody[] = []
export const rememberSentBullet = (bullet: SendBulletBody): void => void sentBullets.push(bullet)

export function findTNumData(timeline: Timeline | null, second: number): ShownBullet[] | null {
  return timeline?.[`t${second}`] ?? null
}

export function addToTimeline(second: number, bullet: ShownBullet): void {
  const timeline = (bulletStateData.subtitleData ??= {})
  timeline[`t${second}`] = [bullet, ...(findTNumData(timeline, second) ?? [])]
}

/**
 * Adds sent bullets to the timeline, so that they are shown again after seeking back. This waits
 * until the video has passed their second, because otherwise they would be shown twice.
 */
export function flushSentBullets(second: number): void {
  const isPast = (bullet: SendBulletBody) => bullet.second + 1 <= second
  for (const bullet of sentBullets.filter(isPast))
    addToTimeline(bullet.second, { ...bullet, isActive: false })
  sentBullets = sentBullets.filter((bullet) => !isPast(bullet))
}

export function resetVideoState(): void {
  Object.assign(bulletStateData, ofVideo())
  sentBullets = []
}

export function setData(video: PostVideo): void {
  if (video.id && video.id !== bulletStateData.videoId) resetVideoState()
  bulletStateData.currVideoData = video
  if (video.id) bulletStateData.videoId = video.id
}
