/*
 * Decides which pictures of a list get slides. A long list starts with a window around the first
 * picture shown, and `swiperChange` extends it when the user reaches either end. `leftIndex` ties
 * the window to the full list: the picture at position i of `lazyData.list` has the index
 * `leftIndex` + i.
 */
import { shallowReactive } from 'vue'
import type { ViewerImage } from '../../core/records'

const SPAN = 10

function createSliceWindow<T>(list: readonly T[], span: number) {
  const isInside = (index: number) => index >= 0 && index < list.length
  return {
    getNextList: (index: number) =>
      isInside(index) ? list.slice(index + 1, index + 1 + span) : [],
    getPrevList: (index: number) =>
      isInside(index) ? list.slice(Math.max(0, index - span - 1), index) : [],
  }
}

interface LazySwiperProps {
  fullType: number
  list: ViewerImage[]
  initIndex: number
}

/** Long lists get slides only near the current picture, and more while the user swipes. */
export function useLazySwiper({ fullType, list, initIndex }: LazySwiperProps) {
  // Otherwise `lazyData.list` stays the caller's own array, not a copy.
  const isLazy = list.length > 2 * SPAN && (fullType === 1 || fullType === 2)
  const { getNextList, getPrevList } = createSliceWindow(list, SPAN)
  const lazyData = shallowReactive({
    isLazy,
    list,
    /** Index of the first rendered picture among all pictures. */
    leftIndex: 0,
  })

  // For index 5 in a long list, this renders pictures 0 to 15 with `leftIndex` 0.
  function openAround(index: number): void {
    const before = getPrevList(index)
    lazyData.list = [...before, list[index], ...getNextList(index)]
    lazyData.leftIndex = index - before.length
  }

  function swiperChange(index: number): void {
    if (!isLazy) return
    const { leftIndex, list: shown } = lazyData
    const last = leftIndex + shown.length - 1
    // A jump out of the window replaces it, because extending it would leave a gap.
    if (index < leftIndex || index > last) openAround(index)
    else if (index === leftIndex) {
      const before = getPrevList(index)
      lazyData.list = [...before, ...shown]
      // Has to fall by the number of pictures put in front, or the indexes of all slides would
      // shift.
      lazyData.leftIndex -= before.length
    } else if (index === last) lazyData.list = [...shown, ...getNextList(last)]
  }

  if (isLazy) openAround(initIndex)
  return { lazyData, swiperChange }
}
