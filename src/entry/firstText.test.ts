/*
 * Checks which posts have their text shown before the main program renders, and what that text
 * looks like. Each test passes a response to `showFirstText` and reads the content of `#app`
 * afterwards.
 */
import { beforeEach, expect, test } from 'vitest'
import { showFirstText } from './firstText'
import { readEntry } from './state'

const post = {
  title: 'Title',
  status: 1,
  author: { maskName: 'Lin' },
  fields: [
    {
      fieldType: 'CONTENT',
      fieldValue:
        '<p>Hello [at::::maskName=Zhou::::maskId=5::::] &lt;b&gt;</p>' +
        '<p>[img::::1:::| style="width:1px;height:1px;"::]</p><p>later</p>',
    },
  ],
}
const show = async (data: object, status = '0') => {
  await showFirstText(Promise.resolve({ status, data }), readEntry('detail'))
  return document.getElementById('app')?.textContent
}

beforeEach(() => {
  document.body.innerHTML = '<div id="app"></div>'
  // Without '#/index' in the address, `showFirstText` returns before it reads the response.
  window.location.hash = '#/index?uuid=1'
})

test('the text of a post is shown as plain text, up to the first picture', async () => {
  expect(await show(post)).toBe('TitleLinHello @Zhou <b>')
})

test.each([
  ['hidden from guests', { ...post, isHide: 1 }],
  ['waiting for review', { ...post, status: 0 }],
  ['a video', { ...post, fields: [...post.fields, { fieldType: 'VIDEO', fieldValue: '{}' }] }],
  ['a link to another page', { ...post, fields: [...post.fields, { fieldType: 'SPECIAL_URL' }] }],
])('a post that is %s is shown only by the main program', async (_, data) => {
  expect(await show(data)).toBe('')
})

test('a page that is already rendered is not overwritten', async () => {
  document.getElementById('app')!.innerHTML = 'page'
  expect(await show(post)).toBe('page')
})
