import { nextTick } from 'vue'

/** Only a wheel that has stopped updates its `v-model`. Resolves when this one has. */
export function stopWheel(picker: { confirm(): unknown } | null): Promise<void> {
  picker?.confirm()
  return nextTick()
}
