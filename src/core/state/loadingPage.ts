import { reactive } from 'vue'

/** The layer that covers the page while its first data loads. */
export const loadingPageState = reactive({
  visible: false,
  headerVisible: false,
  style: '' as '' | 'navbar' | 'circle',
  text: '',
  failed: false,
  /** Without a network it loads anew by itself once that is back. */
  failure: 'timeout' as 'timeout' | 'netWorkError',
  /** False once it has failed: then only a reload or a new page helps. */
  hideable: true,
})
