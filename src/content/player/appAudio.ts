/*
 * Controls sounds that the app plays outside the page. `sendAudioEvent` only sends a request;
 * `appAudioEvent` changes when the app answers through `onAppAudio`, and the next request for the
 * same sound is compared with that answer. `useAppAudio` keeps a component's `status` in step with
 * this shared state. In contrast, `setAppAudioStatus` and `setAppAudioFull` change the state first
 * and then tell the app.
 */
import { type Ref, ref, watch } from 'vue'
import { host } from '#host'
import { emitBusAudio } from '../../core/host/appBus'
import { isApp } from '../../core/page/userAgent'
import { appInfo } from '../../core/state/app'
import { stopOnUnmount } from '../../core/state/stopOnUnmount'
import { createUuid } from '../../core/text/ids'
import { notifyOnlyPlay } from './onlyPlay'

export interface AppAudioEvent {
  attachmentId?: string
  url?: string
  download?: string
  status?: 'play' | 'pause' | 'close' | ''
  isFull?: boolean
  /** The attachment must not be downloaded. */
  isHide?: boolean | 0 | 1
  /** Only used to recognise the sound on this page, not sent to the app. */
  voiceUrl?: Ref<string | undefined>
}

const appAudioEvent = ref<AppAudioEvent | null>(null)
const appAudioPlayerUuid = createUuid()

type AudioName = Pick<AppAudioEvent, 'attachmentId' | 'voiceUrl'>

export function checkAudioSame({ attachmentId, voiceUrl }: AudioName): boolean {
  const current = appAudioEvent.value
  if (!current) return false
  // If there is an `attachmentId`, it alone decides. The URL is compared only without one, and an
  // empty `voiceUrl` matches nothing.
  if (attachmentId) return attachmentId === current.attachmentId
  return Boolean(voiceUrl?.value) && current.url === voiceUrl?.value
}

const checkVoicePlay = (audio: AudioName): boolean =>
  checkAudioSame(audio) && appAudioEvent.value?.status === 'play'

/** Lets the app play a sound. A second call for the same sound pauses it. */
export function sendAudioEvent(event: AppAudioEvent): void {
  if (!isApp()) return
  if (!event || typeof event !== 'object') return
  if (!event.attachmentId && !event.url && event.status === undefined) return

  const { voiceUrl, ...sent } = event
  const file = `${appInfo.baseUrl}/qzmedia/app/user/v1/attachments/${event.attachmentId}`
  if (event.attachmentId) {
    sent.url ??= `${file}/play`
    if (!event.isHide) sent.download ??= `${file}/download`
  }
  sent.isFull ??= false
  sent.status ??= 'play'
  // An empty status is sent as it is. For the current sound, the status is replaced by the
  // opposite of what the app last reported: "play" becomes "pause", anything else becomes "play".
  if (sent.status && checkAudioSame({ ...event, voiceUrl })) {
    sent.status = appAudioEvent.value?.status === 'play' ? 'pause' : 'play'
  }
  emitBusAudio(sent)
}

export function onAppAudio(value: unknown): void {
  host.logInfo('catch.audio=', value)
  if (!value || typeof value !== 'object') return
  const event = value as AppAudioEvent
  if (event.status === 'play') notifyOnlyPlay(appAudioPlayerUuid)
  // After "close" no sound is current, so the next request for the same attachment starts it
  // rather than toggling it.
  appAudioEvent.value = event.status === 'close' ? null : event
}

export function setAppAudioStatus(status: AppAudioEvent['status']): void {
  const current = appAudioEvent.value
  if (!current || current.status === status) return
  current.status = status
  emitBusAudio({ ...current })
}

export function setAppAudioFull(): void {
  const current = appAudioEvent.value
  if (!current) return
  current.isFull = true
  emitBusAudio({ ...current })
}

export function useAppAudio({
  status,
  voiceUrl,
  attachmentId,
}: AudioName & { status: Ref<boolean> }): () => void {
  // `deep` is needed because `setAppAudioStatus` changes the status inside the same object.
  // `immediate` gives a component the right status if its sound is already playing when it
  // appears.
  const stop = watch(
    [appAudioEvent, () => voiceUrl?.value],
    () => {
      status.value = checkVoicePlay({ attachmentId, voiceUrl })
    },
    { deep: true, immediate: true },
  )
  return stopOnUnmount(stop)
}
