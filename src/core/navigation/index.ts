// `linkRoutes` and `packageUrl` are missing here, so that they load after the first screen.
export { closePage, pageCloser } from './closePage'
export { handleContentLinkClick, openMaskSpace } from './contentLinks'
export { navigateTo } from './navigateTo'
export type { NavigationOptions } from './types'
export { fullscreenVideoId, isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'
