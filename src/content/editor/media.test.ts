/*
 * Checks `imageProblem` just at and just beyond its limits.
 */
import { expect, test } from 'vitest'
import { imageProblem } from './media'

/**
 * The size is 20 × 1024 × 1024 bytes. The upper-case extension must be accepted too.
 */
const file = { tempFilePath: 'tmp/IMG_1.PNG', size: 20971520, width: 50, height: 50 }

// In the last case, only the folder is called png, which must not count.
test.each([
  ['the largest allowed file with the shortest allowed sides', file, ''],
  [
    'a converted picture without width and height',
    { ...file, width: undefined, height: undefined },
    '',
  ],
  ['one byte too many', { ...file, size: 20971521 }, '上传图片最大不能超过20MB'],
  ['too narrow', { ...file, width: 49, height: 200 }, '请上传宽和高≧50px的图片'],
  ['not a picture', { ...file, tempFilePath: 'png/film.mov' }, '不支持该类型图片'],
])('a picked file is accepted, or gets the right error message: %s', (_name, picked, problem) => {
  expect(imageProblem(picked)).toBe(problem)
})
