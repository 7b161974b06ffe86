/*
 * Returns the first reason why pictures or videos can't be published yet, or '' if there is none:
 * pending images, then failed ones, then the videos in their order.
 */
import type { Editor } from '../../../content/editor'
import type { VideoMessage } from '../../../core/host/appBus'

export function mediaProblem(
  { editorImages, editorVideos }: Pick<Editor, 'editorImages' | 'editorVideos'>,
  uploads: VideoMessage[],
): string {
  if (editorImages.some(({ uploadState }) => uploadState === 0)) {
    return '图片未上传完成，请等待或者删除后重新上传'
  }
  const failed = editorImages.filter(({ uploadState }) => uploadState === -1).length
  if (failed) return `有 ${failed} 张图片上传失败 ，请重试或者删除后重新上传`
  for (const { id, cover } of editorVideos) {
    // A video that has no entry in `uploads` is treated as failed.
    const { status, uuid } = uploads.find((upload) => upload.id === id) ?? { id, status: 3 }
    if (status === 3) return '上传视频失败，请点击重试或者删除后重新上传'
    if (!uuid) return '视频未上传完成，请等待或者删除后重新上传'
    if (cover && !cover.id) return '上传图片失败，请重新上传'
  }
  return ''
}
