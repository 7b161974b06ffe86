import { onScopeDispose, ref } from 'vue'

/** Some phones lay the keyboard over the page: this is the part that stays free. */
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
          // A transform makes the page the frame of what lies fixed in it, so only where needed.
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
