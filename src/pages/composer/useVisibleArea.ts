import { onScopeDispose, ref } from 'vue'

/** Some phones put the keyboard over the page. This style fits the page into the free area. */
export function useVisibleArea() {
  const style = ref<{ height?: string; transform?: string }>({})
  const { visualViewport: view } = window
  if (!view) return style

  const update = () => {
    const isZoomed = view.scale > 1.01
    style.value = isZoomed
      ? {}
      : {
          height: `${view.height}px`,
          // Only if needed, because it changes how `position: fixed` works inside.
          transform: view.offsetTop > 0 ? `translateY(${view.offsetTop}px)` : undefined,
        }
  }
  update()
  view.addEventListener('resize', update)
  view.addEventListener('scroll', update)
  onScopeDispose(() => {
    view.removeEventListener('resize', update)
    view.removeEventListener('scroll', update)
  })
  return style
}
