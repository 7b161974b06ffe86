import { OXMCoreNext } from './index'
import type { UserConfig } from './types'

type Xqa = ((...command: unknown[]) => unknown) & { q?: unknown[][] }

/**
 * A page that loads this file with `TRACKER_CONFIG` on its script element wants a client at once;
 * what it has asked of its stand-in for `xqa` meanwhile is handed over.
 */
function startForPage(): void {
  const script = document.currentScript as { TRACKER_CONFIG?: UserConfig } | null
  if (!script?.TRACKER_CONFIG) return
  const kitWindow = window as { xqa?: Xqa }
  const early = kitWindow.xqa?.q
  if (early) delete kitWindow.xqa
  new OXMCoreNext(script.TRACKER_CONFIG)
  for (const command of early ?? []) kitWindow.xqa?.(...command)
}

Object.assign(window, { OXMCoreNext })
startForPage()
