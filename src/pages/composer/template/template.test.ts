/*
 * Checks with plain values when pictures block publishing, how their markers are built and how a
 * placeholder is turned into lines.
 */
import { expect, test } from 'vitest'
import type { EditorImage } from '../../../content/editor'
import { picturesProblem, sentPictures } from './pictures'
import { readPlaceholder } from './placeholder'

/**
 * An `id` adds an upload result of 800 by 600; without one, `uploadRes` stays undefined and the
 * picture yields no marker.
 */
const picture = (uploadState: number, id?: string) =>
  ({ uploadState, uploadRes: id ? { id, width: 800, height: 600 } : undefined }) as EditorImage

// In the third case a failed picture comes before a running one, yet the message asks to wait:
// running uploads are checked first.
test.each([
  [[], ''],
  [[picture(1), picture(1)], ''],
  [[picture(-1), picture(0)], '图片未上传完成，请等待或者删除后重新上传'],
  [[picture(-1), picture(1), picture(-1)], '有 2 张图片上传失败，请点击重试或者删除后重新上传'],
])('pictures must be uploaded before publishing (%#)', (pictures, problem) => {
  expect(picturesProblem(pictures)).toBe(problem)
})

test('only uploaded pictures are sent, as a sequence of markers', () => {
  expect(sentPictures([picture(1, '7'), picture(-1), picture(1, '8')])).toBe(
    '<div>[img::::7:::|style="width:800px;height:600px;"::]</div>' +
      '<div>[img::::8:::|style="width:800px;height:600px;"::]</div>',
  )
})

test.each([
  ['请输入说明', '请输入说明'],
  ['<p>请输入说明</p>', '请输入说明'],
  ['<p>一</p><p>二</p><p>三</p>', '一\n二\n三'],
  [undefined, ''],
])('the placeholder "%s" is shown as "%s"', (hint, shown) => {
  expect(readPlaceholder(hint)).toBe(shown)
})
