/*
 * Pins down the rules for titles, hashtags, media uploads and attachments, mostly as tables of
 * inputs with the expected message. The rules are called directly with plain values, so no
 * composer is set up. "No problem" is undefined for titles but '' for media and attachments.
 */
import { expect, test } from 'vitest'
import type { EditorImage, EditorVideo } from '../../../content/editor'
import { attachmentProblem, type ComposerAttachment, sentAttachments } from './attachments'
import { mediaProblem } from './mediaProblem'
import { findOpenTopic, putTopic, titleProblem } from './titleRules'

// Whitespace counts as empty, and hashtags alone are not enough. The rows with 100 and 101
// characters sit on both sides of the limit.
test.each([
  ['', '标题不能为空'],
  [' \n ', '标题不能为空'],
  ['#年会# #团建#', '标题中必须包含除话题名称外的其他内容，请修改'],
  ['#年会#回顾', undefined],
  ['字'.repeat(100), undefined],
  ['字'.repeat(101), '标题最多输入100字'],
])('the title "%s" gives the message "%s"', (title, message) => {
  expect(titleProblem(title, 100)?.message).toBe(message)
})

// The last row has "#年" twice. Replacing the first one would give "#年会#会#回顾#年", so it shows that
// `putTopic` must take the last.
test.each([
  { typed: '#年', keyword: '年', result: '#年会#' },
  { typed: '#年会#回顾', keyword: undefined },
  { typed: '#年会#回顾#年', keyword: '年', result: '#年会#回顾#年会#' },
])('the hashtag being typed in "$typed" is "$keyword"', ({ typed, keyword, result }) => {
  expect(findOpenTopic(typed)).toBe(keyword)
  if (keyword !== undefined) expect(putTopic(typed, keyword, '年会')).toBe(result)
})

/**
 * The casts allow objects with just the properties that these cases need.
 */
const image = (uploadState: number) => ({ uploadState }) as EditorImage
const video = (more = {}) => ({ id: 'v', ...more }) as EditorVideo

// The first row shows that a pending image is reported before a failed one. A video without an
// upload entry counts as failed, and status 2 without a `uuid` as unfinished.
test.each([
  [[image(-1), image(0)], [], [], '图片未上传完成，请等待或者删除后重新上传'],
  [[image(-1), image(1), image(-1)], [], [], '有 2 张图片上传失败 ，请重试或者删除后重新上传'],
  [[], [video()], [], '上传视频失败，请点击重试或者删除后重新上传'],
  [[], [video()], [{ id: 'v', status: 1 }], '视频未上传完成，请等待或者删除后重新上传'],
  [[], [video()], [{ id: 'v', status: 2 }], '视频未上传完成，请等待或者删除后重新上传'],
  [[], [video({ cover: {} })], [{ id: 'v', status: 2, uuid: '7' }], '上传图片失败，请重新上传'],
  [[image(1)], [video()], [{ id: 'v', status: 2, uuid: '7' }], ''],
])('unfinished uploads prevent publishing (%#)', (editorImages, editorVideos, uploads, problem) => {
  expect(mediaProblem({ editorImages, editorVideos }, uploads)).toBe(problem)
})

// "1.2G" is refused because its unit isn't recognized, not because its number is compared.
test.each([
  { extension: 'PDF', fileSize: '800KB', problem: '' },
  { extension: 'bmp', fileSize: '12B', problem: '' },
  { extension: 'mp3', fileSize: '19.99M', problem: '' },
  { extension: 'mp3', fileSize: '20M', problem: '上传附件最大不能超过20MB' },
  { extension: 'mp3', fileSize: '1.2G', problem: '上传附件最大不能超过20MB' },
  { extension: 'exe', fileSize: '1B', problem: '不支持该类型附件' },
])('a $extension file of $fileSize gives the message "$problem"', ({ problem, ...file }) => {
  expect(attachmentProblem({ filePath: '/a', ...file })).toBe(problem)
})

test('only uploaded attachments are sent, with the ids from the services', () => {
  // The first entry has both ids, to show that `attachmentId` wins. The last has no response and
  // must be dropped.
  const list = [
    { type: 'FILE', uploadRes: { attachmentId: '1', id: '2' } },
    { type: 'IMAGE', uploadRes: { id: '3' } },
    { type: 'FILE' },
  ] as ComposerAttachment[]
  expect(sentAttachments(list)).toBe('[{"id":"1","type":"FILE"},{"id":"3","type":"IMAGE"}]')
})
