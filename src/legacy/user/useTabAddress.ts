import { type Ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getQueryText } from '../../core/page/url'
import { follows, currentTab as followTab } from '../../pages/user/follow/follows'
import { followKinds } from '../../pages/user/follow/kinds'
import {
  askForMask,
  currentTab as messageTab,
  showMessages,
  unreadCounts,
} from '../../pages/user/messages/unreadMessages'

interface TabbedModule {
  tab: Ref<string>
  tabs: string[]
  load: () => unknown
}

const modules: Record<string, TabbedModule | undefined> = {
  follow: { tab: followTab, tabs: Object.keys(followKinds), load: () => follows.restart() },
  message: { tab: messageTab, tabs: Object.keys(unreadCounts), load: showMessages },
}

/** Several changes in a row are one step back. */
const PAUSE = 50

/**
 * The address names the tab that is open, so the phone's back key returns to the one before. The
 * page is to say when it is tapped: a tab that opens by itself is no step.
 */
export function useTabAddress(): { onTap: () => void } {
  const route = useRoute()
  const router = useRouter()
  const { path } = route
  const shown = () => modules[String(route.query.module)]

  // Which messages come first is decided by what is unread.
  const asked = getQueryText('tab')
  if (route.query.module === 'follow' && shown()?.tabs.includes(asked))
    followTab.value = asked as never
  askForMask(getQueryText('maskId'))

  let isTapped = false
  let timer = 0
  watch(
    () => shown()?.tab.value,
    (tab) => {
      window.clearTimeout(timer)
      timer = window.setTimeout(() => {
        const { module, tab: named } = route.query
        if (route.path !== path || !tab || tab === named) return
        void router[isTapped ? 'push' : 'replace']({ path, query: { tab, module } })
      }, PAUSE)
    },
    { immediate: true },
  )
  watch(
    () => route.query.tab,
    (named) => {
      const module = shown()
      const tab = String(named)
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
