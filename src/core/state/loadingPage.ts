import { reactive } from 'vue'

/** The loading sign that covers the page until its first data has loaded. */
export const loadingPageState = reactive({
  visible: false,
  headerVisible: false,
  style: '' as '' | 'navbar' | 'circle',
  text: '',
  failed: false,
  /** After `netWorkError` the page reloads by itself when the network is back. */
  failure: 'timeout' as 'timeout' | 'netWorkError',
  /** False after a failure: only `clearPageFailure` or a reload removes the error. */
  hideable: true,
})
