import { nextTick, onMounted, onScopeDispose, type Ref, ref, watch } from 'vue'
import { observeIntersection } from './observeIntersection'

/**
 * Switches what moves everything below it, and so only while the element is out of sight. Who reads
 * further down stays at the same words.
 */
export function useUnseenSwitch(
  element: Readonly<Ref<HTMLElement | null>>,
  isOn: Ref<boolean>,
  isWanted: () => boolean,
): void {
  const isInSight = ref('IntersectionObserver' in window)
  onMounted(() => {
    const observer = observeIntersection(element.value, ({ isIntersecting }) => {
      isInSight.value = isIntersecting
    })
    onScopeDispose(() => observer.disconnect?.())
  })

  watch([isInSight, isWanted], async ([inSight, wanted]) => {
    const place = element.value
    if (!place || inSight || isOn.value === wanted) return
    let box = place.parentElement
    while (box && !box.scrollTop) box = box.parentElement
    const isAbove = box && place.getBoundingClientRect().top < box.getBoundingClientRect().top
    const { scrollTop = 0, scrollHeight = 0 } = box ?? {}
    isOn.value = wanted
    await nextTick()
    // Not by a difference: some browsers have kept the words in their place by now.
    if (box && isAbove) box.scrollTop = scrollTop + box.scrollHeight - scrollHeight
  })
}
