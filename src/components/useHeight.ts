import { onScopeDispose, type Ref, ref, watch } from 'vue'

/** The height of an element as it changes; 0 where the web view cannot tell. */
export function useHeight(element: Readonly<Ref<HTMLElement | null>>): Readonly<Ref<number>> {
  const height = ref(0)
  if (!('ResizeObserver' in window)) return height
  const observer = new ResizeObserver(() => {
    const shown = element.value
    // A page that waits under another one has no sizes, and needs the old ones when it comes back.
    if (!shown || shown.isConnected) height.value = shown?.offsetHeight ?? 0
  })
  watch(
    element,
    (now, before) => {
      if (before) observer.unobserve(before)
      if (now) observer.observe(now)
      else height.value = 0
    },
    { flush: 'post', immediate: true },
  )
  onScopeDispose(() => observer.disconnect())
  return height
}
