/*
 * Ties a listener to a component's lifetime. Call it during setup, with a target that exists by
 * then; a missing one is ignored.
 */
import { onMounted, onUnmounted } from 'vue'

export function useEventListener(
  target: EventTarget | null | undefined,
  ...event: Parameters<EventTarget['addEventListener']>
): void {
  if (!target) return
  onMounted(() => target.addEventListener(...event))
  onUnmounted(() => target.removeEventListener(...event))
}
