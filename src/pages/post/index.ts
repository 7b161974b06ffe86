export { default as TextField } from './fields/TextField.vue'
export { default as PageWatermark } from './PageWatermark.vue'
export { shareCount, sharePost } from './share'
