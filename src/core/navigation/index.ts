// Not here, so that they load behind the first screen: `linkRoutes`, `packageUrl`.
export { closePage, closerOfPage } from './closePage'
export { handleContentLinkClick, openMaskSpace } from './contentLinks'
export { type NavigationOptions, navigateTo } from './navigateTo'
export { fullscreenVideoId, isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'
