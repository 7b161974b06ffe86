/*
 * Wraps the requests that load and send a video's bullets, in a newer form with typed bodies and
 * an older one with loose types.
 */
import type { BarrageReply, Id } from '../../core/records'
import { getRequest, postRequest } from '../../core/requests'
import { path } from '../../core/requests/path'

export interface SendBulletBody {
  postId: Id
  videoId: Id
  content: string
  maskId: Id
  second: number
  isMy: true
  isActive: true
}

export const barrageApi = {
  getSubtitleNew: (params: { videoId: Id; startSecond: number; postId: Id }) =>
    getRequest<BarrageReply>({ url: '/qzapi/app/user/v1/video/barrage', params }),
  sendSubtitleNew: (data: SendBulletBody) =>
    postRequest<null>({ url: '/qzapi/app/user/v2/barrage/send', data }),
  // The video and the second become parts of the path, and whatever else the caller passes goes
  // into the query.
  getSubtitle({ videoId, videoSec, ...params }: { videoId: Id; videoSec: number }) {
    const url = path`/qzapi/user/v1/barrage/${videoId}/${String(videoSec)}`
    return getRequest<unknown>({ url, params })
  },
  sendSubtitle: (data: Record<string, unknown>) =>
    postRequest<null>({ url: '/qzapi/user/v1/barrage/send', data }),
}
