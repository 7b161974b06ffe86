import { buildConfig } from '../core/env'
import { loadAgain } from '../core/page/loadAgain'
import { loadScript, onWindowLoad } from '../core/page/timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

/** Each script puts its symbols into the page, where icons find them by id. */
export function loadSvgSprite({ name }: { name: SpriteName | SpriteName[] }): Promise<void> {
  return onWindowLoad(async () => {
    const names = Array.isArray(name) ? name : [name]
    await Promise.all(
      names.map((sprite) =>
        loadAgain(async () => {
          const source = `./svg/qz-pexa-${sprite}.svg.js?v=${buildConfig.hash}`
          if (!(await loadScript(source))) throw new Error(`Lost ${source}`)
        }),
      ),
    )
  })
}
