import { nextTick } from 'vue'

/** Stops a picker's wheels that are still turning: its `v-model` changes only when they stop. */
export function stopWheel(picker: { confirm(): unknown } | null): Promise<void> {
  picker?.confirm()
  return nextTick()
}
