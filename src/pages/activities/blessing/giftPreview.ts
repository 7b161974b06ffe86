/*
 * Holds the gift shown in a preview and whether it is open; closing keeps the gift, so its content
 * doesn't vanish first.
 */
import { ref } from 'vue'
import type { Gift } from './types'

export function createGiftPreview() {
  const previewedGift = ref<Gift>()
  const previewVisible = ref(false)

  function openGiftPreview(gift: Gift): void {
    previewedGift.value = gift
    previewVisible.value = true
  }
  function closeGiftPreview(): void {
    previewVisible.value = false
  }
  return { previewedGift, previewVisible, openGiftPreview, closeGiftPreview }
}
