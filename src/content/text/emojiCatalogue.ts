/*
 * Loads the emojis of a default package once into a shared reactive object. The package comes
 * first because the list is requested by its id, and each URL then goes through toProxyImageUrl.
 */
import { reactive } from 'vue'
import { commonApi } from '../../core/api/commonApi'
import type { EmojiItem, EmojiPackage } from '../../core/records'
import { toProxyImageUrl } from '../../core/requests'
import { retryUntilLoaded } from '../../core/retry/retryUntilLoaded'

export const emojiCatalogue = reactive<{
  defEmojiItemArr: EmojiItem[]
  defEmojiPack: EmojiPackage | undefined
}>({ defEmojiItemArr: [], defEmojiPack: undefined })

export const withProxy = (list: EmojiItem[]) =>
  list.map((item) => ({ ...item, url: toProxyImageUrl(item.url) }))

async function requestCatalogue(): Promise<void> {
  if (!emojiCatalogue.defEmojiPack) {
    const { status, data } = await commonApi.getEmojiPackages()
    if (status === '0' && Array.isArray(data)) {
      // A type of 1 matches as a number or as text; without such a package, the first one is
      // taken.
      emojiCatalogue.defEmojiPack = data.find(({ type }) => String(type) === '1') ?? data[0]
    }
  }
  const { status, data } = await commonApi.getEmojiList(
    emojiCatalogue.defEmojiPack?.packageId ?? '',
  )
  // Throws before the assignment, so a failed answer leaves the list as it was.
  if (status !== '0' || !Array.isArray(data)) throw new Error(`No emojis: ${status}`)
  emojiCatalogue.defEmojiItemArr = withProxy(data)
}

/**
 * Kept from the first call on, so that later callers share one promise.
 */
let catalogue: Promise<void> | undefined
export const loadEmojiCatalogue = (): Promise<void> =>
  (catalogue ??= retryUntilLoaded(requestCatalogue))
