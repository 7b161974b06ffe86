import { answer } from './calls'
import { openPlaceholder } from './pages'

/** Functions that the messenger provides to web pages. Its mini-programs use the object `ZQ`. */
export const messengerWebView = {
  openShareComponent: (text: string) =>
    void answer('openShareComponent', text, () => openPlaceholder('share', JSON.parse(text))),
  initTitleBarRight: (text: string) => void answer('initTitleBarRight', text, () => {}),
}
