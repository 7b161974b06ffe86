export { default as MaskChooser } from './MaskChooser.vue'
