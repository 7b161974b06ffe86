/*
 * Finds the message that keeps a video post from being published; an empty text means that nothing
 * does.
 */
import type { EditorVideo, EditorVideoCover } from '../../../content/editor'
import type { VideoMessage } from '../../../core/host/appBus'

export type PickedVideo = EditorVideo
export type VideoCover = EditorVideoCover

export function videoProblem(
  video: PickedVideo | undefined,
  upload: VideoMessage | undefined,
  cover: VideoCover | undefined,
): string {
  if (!video) return '请先上传视频'
  // Checked before `uuid`, because a failed upload without one would otherwise be reported as
  // unfinished.
  if (upload?.status === 3) return '视频上传失败，请点击重试或者删除后重新上传'
  // Without `uuid`, the services would publish the post without its video.
  if ((upload?.status ?? 1) === 1 || !upload?.uuid) {
    return '视频未上传完成，请等待或者删除后重新上传'
  }
  return cover && !cover.id ? '封面上传失败' : ''
}
