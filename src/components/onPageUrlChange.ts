import { watch } from 'vue'
import { useRoute } from 'vue-router'

/**
 * Calls `open` now and whenever the URL of this page changes. In a browser the page stays mounted
 * below the pages that it opens: their URLs are ignored, and so is the return to its own.
 */
export function onPageUrlChange(open: () => void): void {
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
