/*
 * Determines how many columns a video list has. Fixed layouts keep their number, while the
 * responsive one measures its element once mounted and again, throttled, when the window is
 * resized.
 */
import { onMounted, type Ref, ref } from 'vue'
import { throttle } from '../../core/page/timing'
import { onWindowResize } from '../../core/page/viewport'

export type ColumnLayout = 'ONE_COLUMN' | 'TWO_COLUMN' | 'RESPONSIVE_COLUMN'

/** Four columns on wide screens, such as unfolded phones and tablets in landscape. */
export const columnsFor = (width: number, height: number): 2 | 4 =>
  width > 650 && width / height > 0.8 ? 4 : 2

export function useColumns(layout: ColumnLayout, element: Ref<HTMLElement | null>) {
  const columns = ref<1 | 2 | 4>(layout === 'ONE_COLUMN' ? 1 : 2)
  if (layout !== 'RESPONSIVE_COLUMN') return columns
  const measure = () => {
    const { clientWidth = 0, clientHeight = 0 } = element.value ?? {}
    // A missing element or one without a size, such as a hidden one, keeps the previous number.
    if (clientWidth && clientHeight) columns.value = columnsFor(clientWidth, clientHeight)
  }
  onMounted(measure)
  onWindowResize(throttle(measure, 50))
  return columns
}
