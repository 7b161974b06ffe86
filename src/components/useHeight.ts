import { onScopeDispose, type Ref, ref, watch } from 'vue'

/** Returns the current height of an element in pixels. Always 0 in older web views. */
export function useHeight(element: Readonly<Ref<HTMLElement | null>>): Readonly<Ref<number>> {
  const height = ref(0)
  if (!('ResizeObserver' in window)) return height
  const observer = new ResizeObserver(() => {
    const current = element.value
    // KeepAlive removes hidden pages from the document. Keep their heights for when they return.
    if (!current || current.isConnected) height.value = current?.offsetHeight ?? 0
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
