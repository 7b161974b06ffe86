import { OXMCoreNext } from './index'
import type { UserConfig } from './types'

type Xqa = ((...command: unknown[]) => unknown) & { q?: unknown[][] }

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
