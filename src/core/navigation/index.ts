// `linkRoutes` and `packageUrl` load after the first screen. Exporting them here would delay it.
export { closePage, pageCloser } from './closePage'
export { handleContentLinkClick, openMaskSpace } from './contentLinks'
export { navigateTo } from './navigateTo'
export type { NavigationOptions } from './types'
export { fullscreenVideoId, isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'
