import { loadSprite } from '../../../core/page/loadSprite'
import { formatDate } from '../../../core/text/dates'

/** The campaign's icons come with its pages. */
export const initSvg = (): Promise<void> => loadSprite('activity')

/** Written this way in both languages. */
export const formatActivityDate = (time: unknown): string => formatDate(time, 'y年m月d日')
