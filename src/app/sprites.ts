import { buildConfig } from '../core/env'
import { loadScript, onWindowLoad } from '../core/page/timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

/** Each script puts its symbols into the page, where icons find them by id. */
export function loadSvgSprite({ name }: { name: SpriteName | SpriteName[] }): Promise<void> {
  return onWindowLoad(async () => {
    const names = Array.isArray(name) ? name : [name]
    await Promise.all(
      names.map((sprite) => loadScript(`./svg/qz-pexa-${sprite}.svg.js?v=${buildConfig.hash}`)),
    )
  })
}
