import { buildConfig } from '../env'
import { askUntilHeard } from './loadAgain'
import { loadScript } from './timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

/** The script puts its symbols into the page, where icons find them by id. */
export const loadSprite = (name: SpriteName): Promise<void> =>
  askUntilHeard(() => loadScript(`./svg/qz-pexa-${name}.svg.js?v=${buildConfig.hash}`))
