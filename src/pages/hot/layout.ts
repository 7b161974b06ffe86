import { computed } from 'vue'
import { appInfo } from '../../core/state/app'
import { fontSizeLevel, viewportHeight, viewportWidth } from '../../core/state/display'

export const TAB_BAR_HEIGHT = 57
/** Padding above the tabs. It may slide under the phone's status bar. */
const TAB_BAR_INSET = 8

export const hotLayout = computed(() => {
  const width = viewportWidth.value
  const isMaxScreen = width > 530
  const topHeight = Math.ceil(width * (isMaxScreen ? 0.225 : 0.466))
  const stickyTop = Math.max(0, appInfo.navHeight - TAB_BAR_INSET)
  return {
    isMaxScreen,
    /** Height of the banner above the tabs. Its picture (`imageHeight`) continues behind them. */
    topHeight,
    imageHeight: isMaxScreen ? (width * 5) / 18 : (width * 347) / 500,
    stickyTop,
    pinnedAt: topHeight - stickyTop,
    windowHeight: viewportHeight.value,
    rowHeight: fontSizeLevel.value > 1 ? 54 : 46,
  }
})
