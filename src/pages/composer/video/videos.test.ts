/*
 * Runs `videoProblem` through combinations of video, upload state and cover, and expects the exact
 * message or an empty text.
 */
import { expect, test } from 'vitest'
import { type PickedVideo, videoProblem } from './videos'

const video = { id: 'v' } as PickedVideo
const upload = { id: 'v', status: 2, uuid: '7' }

// Status 2 without a `uuid` still counts as unfinished. A missing cover is accepted, but one
// without an `id` is not.
test.each([
  [undefined, undefined, undefined, '请先上传视频'],
  [video, undefined, undefined, '视频未上传完成，请等待或者删除后重新上传'],
  [video, { id: 'v' }, undefined, '视频未上传完成，请等待或者删除后重新上传'],
  [video, { id: 'v', status: 2 }, undefined, '视频未上传完成，请等待或者删除后重新上传'],
  [video, { id: 'v', status: 3 }, undefined, '视频上传失败，请点击重试或者删除后重新上传'],
  [video, upload, { fileUri: 'zqfile:///a.jpg' }, '封面上传失败'],
  [video, upload, { id: '1' }, ''],
  [video, upload, undefined, ''],
])('a video must be uploaded before publishing (%#)', (picked, state, cover, problem) => {
  expect(videoProblem(picked, state, cover)).toBe(problem)
})
