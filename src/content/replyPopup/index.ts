export { default as ReplyPopup } from './ReplyPopup.vue'
