// Don't export `linkRoutes` and `packageUrl` here: they would delay the first screen.
export { closePage, pageCloser } from './closePage'
export { handleContentLinkClick, openMaskSpace } from './contentLinks'
export { navigateTo } from './navigateTo'
export type { NavigationOptions } from './types'
export { fullscreenVideoId, isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'
