import { nextTick } from 'vue'

/** Stops a wheel that is still turning, since only then its `v-model` is updated. */
export function stopWheel(picker: { confirm(): unknown } | null): Promise<void> {
  picker?.confirm()
  return nextTick()
}
