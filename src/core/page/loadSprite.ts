import { buildConfig } from '../env'
import { retryUntilAnswered } from '../retry/retryUntilLoaded'
import { loadScript } from './timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

/** The script puts its symbols into the page, where icons find them by id. */
export const loadSprite = (name: SpriteName): Promise<void> =>
  retryUntilAnswered(() => loadScript(`./svg/qz-pexa-${name}.svg.js?v=${buildConfig.hash}`))
