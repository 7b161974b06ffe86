import type { Component } from 'vue'

/** Play addresses by clarity. */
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

/** What the pages use of the player library. Getters without an argument, setters with one. */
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
  /** The play address; empty in the table. */
  value: string
}

export interface SpeedOption {
  className: string
  text: string
  value: number
}

/** A ready player as `QzVideo` hands it out. */
export interface QzPlayer extends LibraryPlayer {
  onSelectClarity?: (option: ClarityOption) => void
  onSelectSpeed?: (option: SpeedOption) => void
  /** Plays another address from the same place, as fast as before, and paused if it was. */
  reset(url: string): void
}

/** True plays, false pauses, nothing changes the state; `done` runs once the player was asked. */
export type PlayOrPause = (play?: boolean, done?: () => void) => void

/** What `QzVideo` offers to the component that holds it. */
export interface QzVideoOperations {
  initVideo(): Promise<void>
  playOrPause: PlayOrPause
  reset(url: string): void
  setPlayTime(seconds?: number, delay?: number): void
  setVideoUrl(url?: string): void
}

/** Provided under the key "Bullet" around a player: the bar that sends bullet comments. */
export type BulletBar = Component
