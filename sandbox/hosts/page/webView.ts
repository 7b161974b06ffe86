import { answer } from './calls'
import { openSheet } from './pages'

/** The functions that the messenger provides to web pages, which have no runtime. */
export const messengerWebView = {
  openShareComponent: (text: string) =>
    void answer('openShareComponent', text, () => openSheet('share', JSON.parse(text))),
  initTitleBarRight: (text: string) => void answer('initTitleBarRight', text, () => {}),
}
