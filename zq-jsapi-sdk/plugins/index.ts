import type { Plugin, TrackerConfig } from '../types'
import { InterceptRequestPlugin } from './InterceptRequestPlugin'
import { ManualTrackErrorPlugin } from './ManualTrackErrorPlugin'
import { OstrelVersionPlugin } from './OstrelVersionPlugin'
import { PstPlugin } from './PstPlugin'
import { TimerPlugin } from './TimerPlugin'
import { TrackCardPlugin } from './TrackCardPlugin'
import { TrackCustomEventPlugin } from './TrackCustomEventPlugin'
import { TrackErrorPlugin } from './TrackErrorPlugin'
import { TrackFreezePlugin } from './TrackFreezePlugin'
import { TrackPerfPlugin } from './TrackPerfPlugin'
import { TrackPvPlugin } from './TrackPvPlugin'
import { TrackSearchPlugin } from './TrackSearchPlugin'
import { TrackStructEventPlugin } from './TrackStructEventPlugin'
import { TrackWhiteScreenPlugin } from './TrackWhiteScreenPlugin'
import { WebVitalsPlugin } from './WebVitalsPlugin'

interface Row {
  plugin: new () => Plugin
  /** Name that `supports` must contain. Missing: the plug-in doesn't depend on `supports`. */
  feature?: string
  when?(config: TrackerConfig): unknown
}

/** Hooks call the plug-ins in this order. */
const table: Row[] = [
  { feature: 'perf', plugin: TrackPerfPlugin },
  { feature: 'webVitals', plugin: WebVitalsPlugin },
  { feature: 'se', plugin: TrackStructEventPlugin },
  { feature: 'pst', plugin: PstPlugin },
  { feature: 'customEvent', plugin: TrackCustomEventPlugin },
  { feature: 'ajaxIntercept', plugin: InterceptRequestPlugin, when: ({ isAjax }) => isAjax },
  { feature: 'error', plugin: TrackErrorPlugin, when: ({ isError }) => isError },
  { feature: 'manualError', plugin: ManualTrackErrorPlugin },
  { feature: 'ss', plugin: TrackSearchPlugin },
  {
    plugin: OstrelVersionPlugin,
    when: ({ platform }) => platform === 'ostrel' || platform === 'ostrel2',
  },
  { feature: 'whiteScreen', plugin: TrackWhiteScreenPlugin },
  { feature: 'freeze', plugin: TrackFreezePlugin },
  { plugin: TrackPvPlugin },
  { plugin: TimerPlugin },
  { plugin: TrackCardPlugin },
]

export const builtInPlugins = (config: TrackerConfig): Plugin[] =>
  table
    .filter(({ feature }) => !feature || config.supports.includes(feature))
    .filter(({ when }) => !when || when(config))
    .map(({ plugin: Plugin }) => new Plugin())
