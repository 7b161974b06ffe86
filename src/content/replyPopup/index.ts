export { default as ReplyBarFrame } from './ReplyBarFrame.vue'
export { default as ReplyPopup } from './ReplyPopup.vue'
