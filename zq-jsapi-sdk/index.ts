const pathWindow = window as { __OXM_PATH_CACHE__?: string }
pathWindow.__OXM_PATH_CACHE__ ??= document.currentScript?.getAttribute('src') ?? ''

export { OXMCoreNext } from './client'
