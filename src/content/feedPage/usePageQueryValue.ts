import { type Ref, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import { getQueryText } from '../../core/page/url'

/**
 * Returns a value from the page's query. A link to another hashtag or group changes only the query
 * and updates the value. The URLs of pages that open on top are ignored.
 */
export function usePageQueryValue(read: (textOf: (key: string) => string) => string): Ref<string> {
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
