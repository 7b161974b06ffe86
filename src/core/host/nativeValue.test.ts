/*
 * Compares inputs of `parseNativeValue` with their results. A number sent alone is parsed, but
 * inside an object the text `"7"` stays text.
 */
import { expect, test } from 'vitest'
import { parseNativeValue } from './nativeValue'

test.each<[unknown, unknown]>([
  ['""', ''],
  ["''", ''],
  ['{}', ''],
  ['null', null],
  ['"null"', null],
  ["'undefined'", undefined],
  ['5', 5],
  ['plain text', 'plain text'],
  ['[1]', [1]],
  [{ a: '{}' }, { a: '{}' }],
  ['{"a":"{\\"b\\":\\"null\\"}","c":"7","d":"{}"}', { a: { b: null }, c: '7', d: '' }],
])('%j from the app is parsed as %j', (sent, parsed) => {
  expect(parseNativeValue(sent)).toEqual(parsed)
})
