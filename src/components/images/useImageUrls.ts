import { computed } from 'vue'
import { toProxyImageUrl } from '../../core/requests'
import { viewportWidth } from '../../core/state/display'
import { getThumbnailUrl } from '../../core/text/imageAddress'

export interface ImageSizeOption {
  /** Width on the page in CSS pixels. "auto" fills the element around it. */
  width?: number | 'auto'
  height?: number
  /** Proportions of the picture, used if its URL does not contain its size. */
  imgWidth?: number
  imgHeight?: number
  /** Image pixels to load for each CSS pixel. */
  size?: number
}

interface ImageProps {
  src: string
  option: ImageSizeOption | null
  isMin: boolean
  lazy: boolean
  ratio: number
}

export function useImageUrls(props: ImageProps) {
  const source = computed(() => toProxyImageUrl(props.src))

  const sizeInUrl = computed(() => {
    const [, width, height] = /_(\d+)x(\d+)./.exec(source.value) ?? []
    return width ? { width: Number(width), height: Number(height) } : undefined
  })

  const canScale = computed(() => {
    const hasSize = Boolean(sizeInUrl.value || props.option?.imgWidth)
    return hasSize && !source.value.includes('.gif')
  })

  const shown = computed(() => {
    const { width, height, imgWidth = 0, imgHeight = 0 } = props.option ?? {}
    const isAuto = width === 'auto'
    const shownWidth = isAuto ? (viewportWidth.value > 500 ? 800 : 500) : width
    if (!shownWidth) return { width: 0, height: height ?? 0 }
    if (height && !isAuto) return { width: shownWidth, height }
    const { width: w, height: h } = sizeInUrl.value ?? { width: imgWidth, height: imgHeight }
    return { width: shownWidth, height: w ? (shownWidth * h) / w : 0 }
  })

  const mainUrl = computed(() => {
    if (!props.isMin || !canScale.value) return source.value
    return getThumbnailUrl({
      src: source.value,
      ...shown.value,
      // Only the URL contains the size in pixels. The option may contain mere proportions.
      originWidth: sizeInUrl.value?.width,
      originHeight: sizeInUrl.value?.height,
      size: props.option?.size || 2,
    })
  })

  const previewUrl = computed(() => {
    if (!props.lazy || !canScale.value) return ''
    const url = getThumbnailUrl({ src: source.value, size: props.ratio })
    return url === source.value ? '' : url
  })

  return { source, shown, mainUrl, previewUrl }
}
