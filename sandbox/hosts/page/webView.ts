import { answer } from './calls'
import { openSheet } from './pages'

/** What the messenger gives to the web pages that it shows; they have no runtime. */
export const messengerWebView = {
  openShareComponent: (text: string) =>
    void answer('openShareComponent', text, () => openSheet('share', JSON.parse(text))),
  initTitleBarRight: (text: string) => void answer('initTitleBarRight', text, () => {}),
}
