import { answer } from './calls'
import { openPlaceholder } from './pages'

/** Simulates what the messenger offers web pages. Its mini-programs use `ZQ` instead. */
export const messengerWebView = {
  openShareComponent: (text: string) =>
    void answer('openShareComponent', text, () => openPlaceholder('share', JSON.parse(text))),
  initTitleBarRight: (text: string) => void answer('initTitleBarRight', text, () => {}),
}
