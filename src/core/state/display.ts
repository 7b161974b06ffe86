import { ref } from 'vue'

export const isDarkMode = ref(false)
export const darkModeSetting = ref({ darkModeSet: false, followSys: false })

/** 1 to 5; 1 is the standard size. */
export const fontSizeLevel = ref(1)
export const fontSizeSheetVisible = ref(false)

/** New features that the user hasn't opened yet. */
export const newFeatureList = ref<string[]>([])

export const viewportWidth = ref(document.documentElement.clientWidth)
export const viewportHeight = ref(document.documentElement.clientHeight)
export const widthChangeCount = ref(0)
