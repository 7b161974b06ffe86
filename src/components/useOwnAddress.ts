import { watch } from 'vue'
import { useRoute } from 'vue-router'

/**
 * Calls `open` now, and again when the page's address names something else. A page hears of those
 * that open over it, too, and of its own address again when they have gone.
 */
export function useOwnAddress(open: () => void): void {
  const route = useRoute()
  const { path } = route
  let opened = ''
  watch(
    () => route.fullPath,
    (address) => {
      if (route.path !== path || address === opened) return
      opened = address
      open()
    },
    { immediate: true },
  )
}
