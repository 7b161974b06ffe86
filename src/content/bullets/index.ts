export { default as BulletBar } from './BulletBar.vue'
export { useBullet } from './useBullet'
