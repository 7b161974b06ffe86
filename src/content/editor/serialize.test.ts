/*
 * Checks which text the editor's HTML turns into, and which placeholders remain when that HTML is
 * stored. The conversion table runs each snippet against a fresh editor with two uploaded
 * pictures, one failed picture and one uploaded video. Snippets and editor entries are linked by
 * element id alone, so an id changed in one place has to change in the other.
 */
import { afterEach, expect, test } from 'vitest'
import { busVideoList } from './busVideos'
import { createEditor } from './editor'
import { getUploadedEditorHtml, serializeEditorHtml } from './serialize'
import type { EditorImage, EditorVideo } from './types'

// busVideoList belongs to its module, not to an editor, so the film entry would otherwise still be
// there in the next test.
afterEach(() => {
  busVideoList.value = []
})

function editorWithMedia() {
  const editor = createEditor()
  const file = { fileUri: '', fileName: 'a.mp4', tempFilePath: '', size: 1 }
  const image = (id: string, number: string, uploadState: EditorImage['uploadState']) => ({
    ...{ ...file, id, uploadState },
    uploadRes: uploadState === 1 ? { id: number, width: 80, height: 60 } : null,
  })
  // The failed picture gets a null uploadRes, so its number 33 must not turn up in any expected
  // text.
  editor.editorImages = [image('one', '11', 1), image('two', '22', 1), image('failed', '33', -1)]
  const fileName = 'a|::|isDownloadable|:|0::::].mp4'
  // The name contains the separators of the marker format. The expected text has them shortened,
  // for example |::| to ::, so that the name can't add a second isDownloadable field.
  editor.editorVideos = [{ ...file, fileName, id: 'film', cover: { id: '7' } } as EditorVideo]
  busVideoList.value = [{ id: 'film', status: 2, uuid: 'u1' }]
  return editor
}

const img = (id: string) => `<qz-editor-img contenteditable="false" id="${id}"></qz-editor-img>`
const film = '<qz-editor-video contenteditable="false" id="film"></qz-editor-video>'
const emoji = '<img src="" data="5" class="editor-emoji">\u200b'
const blank = '<p><br></p>'
/**
 * The size repeats the 80 by 60 of uploadRes in editorWithMedia.
 */
const marker = (id: string) => `[img::::${id}:::| style="width:80px;height:60px;"::]`

test.each([
  ['an empty text', blank, ''],
  ['spaces only', '<p> &nbsp;</p>', ''],
  ['paragraphs', '<p>a</p><p>b</p>', 'a\n\nb'],
  ['empty paragraphs between others', `<p>a</p>${blank}${blank}${blank}<p>b</p>`, 'a\n\nb'],
  ['a line break', '<p>a<br>b</p>', 'a\nb'],
  ['text beside `<div>` elements', 'a<div>b</div><div>c</div>', 'a\nb\nc'],
  ['special characters of HTML', '<p>1 &lt; 2 &amp; 3</p>', '1 &lt; 2 &amp; 3'],
  ['a mention', '<p>@林小满&nbsp;在吗</p>', '@林小满 在吗'],
  ['columns of a pasted table', '<p>12\t5</p>', '12 5'],
  ['an emoji', `<p>a${emoji}b</p>`, 'a[emoji:5]b'],
  ['a picture', `<p>a</p>${blank}${img('one')}${blank}<p>b</p>`, `a\n\n${marker('11')}b`],
  [
    'two pictures picked together',
    `${blank}${img('one')}${blank}${img('two')}<br>`,
    marker('11') + marker('22'),
  ],
  [
    'pictures that the browser put into paragraphs',
    `${blank}<p>${img('one')}</p>${blank}<p>${img('two')}</p>${blank}`,
    marker('11') + marker('22'),
  ],
  ['a picture whose upload failed', `<p>a</p>${blank}${img('failed')}${blank}<p>b</p>`, 'a\n\nb'],
  ['an emoji beside a picture', `<p>${emoji}</p>${img('one')}`, `[emoji:5]\n\n${marker('11')}`],
  [
    'a video whose name looks like a marker',
    `${blank}${film}<br>`,
    '[::::video::uuid|:|u1|::|cover|:|7|::|videoFileName|:|a::isDownloadable:0].mp4|::|isDownloadable|:|1::::]',
  ],
])('the content of the editor becomes the text to send: %s', (_name, html, sendText) => {
  const content = serializeEditorHtml(editorWithMedia(), html)
  expect(content.sendText).toBe(sendText)
  // The spaces inside a marker disappear from checkText too, so it is no substitute for sendText.
  expect(content.checkText).toBe(sendText.replace(/\s/g, ''))
})

test('a stored text contains no pictures whose upload failed', () => {
  const editor = editorWithMedia()
  // The film stays because busVideoList has an entry with its id.
  editor.html = `<p>a${emoji}</p>${img('one')}${img('failed')}${film}`
  expect(getUploadedEditorHtml(editor)).toBe(`<p>a${emoji}</p>${img('one')}${film}`)
})
