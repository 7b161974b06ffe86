import { type Ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getQueryText } from '../../core/page/url'
import { follows, currentTab as followTab } from '../../pages/user/follow/follows'
import { followKinds } from '../../pages/user/follow/kinds'
import {
  currentTab as messageTab,
  reloadCurrentTab,
  setInitialMaskFilter,
  unreadCounts,
} from '../../pages/user/messages/unreadMessages'

interface TabbedModule {
  tab: Ref<string>
  tabs: string[]
  load: () => unknown
}

const modules: Record<string, TabbedModule | undefined> = {
  follow: { tab: followTab, tabs: Object.keys(followKinds), load: () => follows.restart() },
  message: { tab: messageTab, tabs: Object.keys(unreadCounts), load: reloadCurrentTab },
}

/** Milliseconds. Tab changes within this time add only one history entry. */
const PAUSE = 50

/**
 * Keeps the open tab in the URL, so that the back key returns to the previous one. Before the first
 * tap on the page (`onTap`), the page selects tabs itself, which adds no history entries.
 */
export function useTabAddress(): { onTap: () => void } {
  const route = useRoute()
  const router = useRouter()
  const { path } = route
  const currentModule = () => modules[String(route.query.module)]

  // Not for messages: their first tab depends on which ones are unread.
  const requestedTab = getQueryText('tab')
  if (route.query.module === 'follow' && currentModule()?.tabs.includes(requestedTab))
    followTab.value = requestedTab as never
  setInitialMaskFilter(getQueryText('maskId'))

  let isTapped = false
  let timer = 0
  watch(
    () => currentModule()?.tab.value,
    (tab) => {
      window.clearTimeout(timer)
      timer = window.setTimeout(() => {
        const { module, tab: tabInUrl } = route.query
        if (route.path !== path || !tab || tab === tabInUrl) return
        void router[isTapped ? 'push' : 'replace']({ path, query: { tab, module } })
      }, PAUSE)
    },
    { immediate: true },
  )
  watch(
    () => route.query.tab,
    (tabInUrl) => {
      const module = currentModule()
      const tab = String(tabInUrl)
      if (route.path !== path || !module?.tabs.includes(tab) || module.tab.value === tab) return
      module.tab.value = tab
      module.load()
    },
  )

  return {
    onTap() {
      isTapped = true
    },
  }
}
