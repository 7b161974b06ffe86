import { buildConfig } from '../../../core/env'
import { loadScript } from '../../../core/page/timing'
import { formatDate } from '../../../core/text/dates'

/** The campaign's icons come with its pages. */
export function initSvg(): void {
  void loadScript(`./svg/qz-pexa-activity.svg.js?v=${buildConfig.hash}`)
}

/** Written this way in both languages. */
export const formatActivityDate = (time: unknown): string => formatDate(time, 'y年m月d日')
