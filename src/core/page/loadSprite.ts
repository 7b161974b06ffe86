/*
 * Loads an SVG sprite script by name, with the build hash in its URL so that a new build bypasses
 * older cached copies.
 */
import { buildConfig } from '../env'
import { retryUntilAnswered } from '../retry/retryUntilLoaded'
import { loadScript } from './timing'

export type SpriteName = 'activity' | 'admin' | 'common' | 'detail' | 'index' | 'space'

export const loadSprite = (name: SpriteName): Promise<void> =>
  retryUntilAnswered(() => loadScript(`./svg/qz-pexa-${name}.svg.js?v=${buildConfig.hash}`))
