import type { EditorImage } from '../../../content/editor'

export function picturesProblem(pictures: EditorImage[]): string {
  if (pictures.some(({ uploadState }) => uploadState === 0)) {
    return '图片未上传完成，请等待或者删除后重新上传'
  }
  const failed = pictures.filter(({ uploadState }) => uploadState === -1).length
  return failed ? `有 ${failed} 张图片上传失败，请点击重试或者删除后重新上传` : ''
}

/**
 * For small ads and similar posts. The services expect no space before `style` here, but one in the
 * picture markers of other posts.
 */
export const sentPictures = (pictures: EditorImage[]): string =>
  pictures
    .flatMap(({ uploadRes }) => uploadRes ?? [])
    .map(({ id, width, height }) => {
      const style = `width:${width}px;height:${height}px;`
      return `<div>[img::::${id}:::|style="${style}"::]</div>`
    })
    .join('')
