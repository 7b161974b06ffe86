import type { Component } from 'vue'

export interface VideoUrlSet {
  extreme?: string
  high?: string
  low?: string
  medium?: string
}

export interface VideoSource {
  src: string
  type: string
  withCredentials?: boolean
}

type PlayerEvent =
  | 'durationchange'
  | 'ended'
  | 'error'
  | 'fullscreenchange'
  | 'loadeddata'
  | 'loadedmetadata'
  | 'pause'
  | 'play'
  | 'playing'
  | 'ratechange'
  | 'seeked'
  | 'seeking'
  | 'timeupdate'
  | 'waiting'

/** The used methods of video.js. Without the optional argument, they return the current value. */
export interface LibraryPlayer {
  addClass(name: string): void
  currentTime(seconds?: number): number | undefined
  dispose(): void
  duration(): number | undefined
  el(): HTMLElement
  error(): { code: number; message: string } | null
  hasClass(name: string): boolean
  exitFullscreen(): Promise<unknown>
  getChild(name: string): { el(): HTMLElement } | undefined
  isFullscreen(): boolean
  muted(on?: boolean): boolean | undefined
  off(event: PlayerEvent, listener: (event: Event) => void): void
  on(event: PlayerEvent, listener: (event: Event) => void): void
  one(event: PlayerEvent, listener: (event: Event) => void): void
  pause(): void
  paused(): boolean
  play(): Promise<void> | undefined
  playbackRate(rate?: number): number | undefined
  poster(url: string): void
  ready(run: () => void): void
  removeClass(name: string): void
  requestFullscreen(): Promise<unknown>
  src(source?: VideoSource): string | undefined
}

export interface ClarityOption {
  className: string
  en: string
  key: keyof VideoUrlSet
  text: string
  /** The video's URL in this clarity. Empty in `clarityOptions`, which serves all videos. */
  value: string
}

export interface SpeedOption {
  className: string
  text: string
  value: number
}

export interface QzPlayer extends LibraryPlayer {
  onSelectClarity?: (option: ClarityOption) => void
  onSelectSpeed?: (option: SpeedOption) => void
  /** Switches to another URL. Position, speed and pause stay the same. */
  reset(url: string): void
}

/** True plays, false pauses, undefined toggles. `done` doesn't wait until the video has started. */
export type PlayOrPause = (play?: boolean, done?: () => void) => void

export interface QzVideoOperations {
  initVideo(): Promise<void>
  playOrPause: PlayOrPause
  reset(url: string): void
  setPlayTime(seconds?: number, delay?: number): void
  setVideoUrl(url?: string): void
}

/** The bar for writing comments that fly over the video. Players inject it as "Bullet". */
export type BulletBar = Component
