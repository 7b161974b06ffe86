export enum FlushTrigger {
  THRESHOLD = 'threshold',
  HEARTBEAT = 'heartbeat',
}

/** Returns true if it has sent the queued events. */
type Beat = (trigger: FlushTrigger) => unknown

const beforeUnload: Beat[] = []
let isListening = false

function runBeforeUnload(beat: Beat): void {
  beforeUnload.push(beat)
  if (isListening) return
  isListening = true
  window.addEventListener('beforeunload', () => {
    for (const each of beforeUnload.slice()) each(FlushTrigger.HEARTBEAT)
  })
}

interface HeartbeatOptions {
  heartbeatTime?: number
  thresholdTime?: number
  callback: Beat
  excuteCbBeforeUnload?: boolean
  immediate?: boolean
}

/**
 * Calls `callback` every `heartbeatTime` ms with HEARTBEAT, when it should only send a full queue,
 * and every `thresholdTime` ms with THRESHOLD, when it should send all queued events. Returns a
 * function that stops the timers.
 */
export function startHeartbeatTimer(options: HeartbeatOptions): () => void {
  const { heartbeatTime, thresholdTime, callback, excuteCbBeforeUnload, immediate } = options
  let threshold: number | undefined
  let heartbeat: number | undefined
  const startThreshold = () => {
    window.clearInterval(threshold)
    if (!thresholdTime) return
    threshold = window.setInterval(() => callback(FlushTrigger.THRESHOLD), thresholdTime)
  }

  if (immediate) callback(FlushTrigger.THRESHOLD)
  startThreshold()
  if (heartbeatTime) {
    heartbeat = window.setInterval(() => {
      if (callback(FlushTrigger.HEARTBEAT) === true) startThreshold()
    }, heartbeatTime)
  }
  if (excuteCbBeforeUnload) runBeforeUnload(callback)

  return () => {
    window.clearInterval(threshold)
    window.clearInterval(heartbeat)
    const index = beforeUnload.indexOf(callback)
    if (index >= 0) beforeUnload.splice(index, 1)
  }
}
