import { type Ref, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import { getQueryText } from '../../core/page/url'

/**
 * What the page's own address says. A link to another topic or circle changes only the query; the
 * addresses of pages that open over this one are no business of its.
 */
export function useOwnQuery(read: (textOf: (key: string) => string) => string): Ref<string> {
  const route = useRoute()
  const { path } = route
  const readNow = () => read((key) => getQueryText(key, route.query))
  const value = ref(readNow())
  watch(
    () => route.query,
    () => {
      if (route.path === path) value.value = readNow()
    },
  )
  return value
}
