import { ref, watch } from 'vue'
import { createUuid } from '../../core/text/ids'
import { parseJsonSafe } from '../../core/text/markupText'

/** Id of the only player that may play, on this page or in another tab. All others pause. */
const playingPlayerUuid = ref('')

const CHANNEL = 'ZEFFORA_STORAGE_SERVER'
type StorageEventHandler = (data: never) => void
const handlers: Record<string, StorageEventHandler> = {}

function registerStorageEvent<T>(event: { eventName: string; callBack: (data: T) => void }): void {
  if (handlers[event.eventName]) console.warn(`${event.eventName}已经存在`)
  else handlers[event.eventName] = event.callBack
}

/** Sends an event to other tabs, which get a `storage` event when the local storage changes. */
function emitStorageEvent(event: { eventName: string; data: unknown }): void {
  try {
    window.localStorage.setItem(CHANNEL, JSON.stringify(event))
  } catch (error) {
    console.error(error)
  }
}

let listening = false

export function initOnlyPlay(): void {
  if (listening) return
  listening = true
  registerStorageEvent<{ playerUuid: string }>({
    eventName: 'ONLY_PLAY',
    callBack: ({ playerUuid }) => {
      playingPlayerUuid.value = playerUuid
    },
  })
  window.addEventListener('storage', ({ key, newValue }) => {
    if (key !== CHANNEL || !newValue) return
    const event = parseJsonSafe<{ eventName: string; data: never }>(newValue)
    if (event?.data) handlers[event.eventName]?.(event.data)
  })
}

export function notifyOnlyPlay(playerUuid: string): void {
  playingPlayerUuid.value = playerUuid
  emitStorageEvent({ eventName: 'ONLY_PLAY', data: { playerUuid } })
}

export function useOnlyPlay(stop: () => void): { playerUuid: string } {
  const playerUuid = createUuid()
  watch(playingPlayerUuid, (playing) => {
    if (playing !== playerUuid) stop()
  })
  return { playerUuid }
}
