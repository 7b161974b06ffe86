/*
 * Gives `onWindowLoad` a task that loads one or several sprites at once and ends with the last.
 */
import { loadSprite, type SpriteName } from '../core/page/loadSprite'
import { onWindowLoad } from '../core/page/timing'

export function loadSvgSprite({ name }: { name: SpriteName | SpriteName[] }): Promise<void> {
  return onWindowLoad(async () => {
    await Promise.all((Array.isArray(name) ? name : [name]).map(loadSprite))
  })
}
