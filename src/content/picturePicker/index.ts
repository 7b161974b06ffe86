export { default as PickPicture } from './PickPicture.vue'
