// Not here, so that they load behind the first screen: `linkRoutes`, `packageUrl`.
export { closePage, pageCloser } from './closePage'
export { handleContentLinkClick, openMaskSpace } from './contentLinks'
export { navigateTo } from './navigateTo'
export type { NavigationOptions } from './types'
export { fullscreenVideoId, isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'
