export { default as TextField } from './fields/TextField.vue'
