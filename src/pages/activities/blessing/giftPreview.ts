import { ref } from 'vue'
import type { Gift } from './types'

export const previewedGift = ref<Gift>()
export const previewVisible = ref(false)

export function openGiftPreview(gift: Gift): void {
  previewedGift.value = gift
  previewVisible.value = true
}

export function closeGiftPreview(): void {
  previewVisible.value = false
}
