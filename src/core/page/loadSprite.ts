import { buildConfig } from '../env'
import { loadAgain } from './loadAgain'
import { loadScript } from './timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

/** The script puts its symbols into the page, where icons find them by id. */
export const loadSprite = (name: SpriteName): Promise<void> =>
  loadAgain(async () => {
    const source = `./svg/qz-pexa-${name}.svg.js?v=${buildConfig.hash}`
    if (!(await loadScript(source))) throw new Error(`Lost ${source}`)
  })
