export { default as ModuleFrame } from './ModuleFrame.vue'
export { openList } from './openList'
export { default as SpaceList } from './SpaceList.vue'
export { default as SpaceTabs } from './SpaceTabs.vue'
