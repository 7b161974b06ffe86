/*
 * Compares the sanitized HTML of typical content with the HTML that should remain. The cases cover
 * removed elements, attributes and classes as well as custom elements that must survive with their
 * attributes.
 */
import { expect, test } from 'vitest'
import { sanitizeHtml } from './sanitizeHtml'

/**
 * Expected on each link with a `target`, even if the content brings its own `rel`, such as
 * "opener".
 */
const rel = 'rel="noopener noreferrer"'

// A style sheet in an icon is emptied but its element stays, whereas one outside an icon is
// removed entirely. The fixed position goes without taking the color beside it.
test.each<{ name: string; html: unknown; safe: string }>([
  { name: 'no text', html: 7, safe: '' },
  { name: 'a form', html: '<form action="/x"><p>a</p><input name="b"></form>', safe: '<p>a</p>' },
  { name: 'a script handler', html: '<img src="x" onerror="alert(1)">', safe: '<img src="x">' },
  { name: 'a script URL', html: '<a href="java\nscript:alert(1)">a</a>', safe: '<a>a</a>' },
  { name: 'a frame', html: 'a<iframe srcdoc="<script>1</script>"></iframe>', safe: 'a' },
  {
    name: 'an icon of another site',
    html: '<svg><use href="https://x.example/a.svg#b"></use><use xlink:href="data:x"></use></svg>',
    safe: '<svg><use></use><use></use></svg>',
  },
  {
    name: 'an icon of this page',
    html: '<svg><style>a{}</style><use href="#icon"></use></svg>',
    safe: '<svg><style></style><use href="#icon"></use></svg>',
  },
  { name: 'a style sheet', html: '<p>a<style>body{display:none}</style></p>', safe: '<p>a</p>' },
  {
    name: 'an element with a fixed position',
    html: '<p style="color: red; position:fixed">a</p>',
    safe: '<p style="color: red;">a</p>',
  },
  {
    name: 'an element with the classes of our overlays',
    html: '<p class="a full-page htmlfullLoading van-overlay" data-v-1a2b="">a</p>',
    safe: '<p class="a">a</p>',
  },
  {
    name: 'links that open a new window',
    html: '<a href="/a" target="_blank">a</a><a href="/b" target="x" rel="opener">b</a><a href="/c">c</a>',
    safe: `<a href="/a" target="_blank" ${rel}>a</a><a href="/b" target="x" ${rel}>b</a><a href="/c">c</a>`,
  },
  {
    name: 'our own elements in posts',
    html: '<qz-content-img imgid="a:1" qz-commentid="c:2" stylestr="width:1px" onclick="x()"></qz-content-img>',
    safe: '<qz-content-img imgid="a:1" qz-commentid="c:2" stylestr="width:1px"></qz-content-img>',
  },
])('sanitizeHtml returns safe HTML for $name', ({ html, safe }) => {
  // Both texts are parsed and compared as nodes, because `isEqualNode` ignores the order of
  // attributes, which a comparison of strings would not.
  const expected = document.createElement('div')
  expected.innerHTML = safe
  const result = document.createElement('div')
  result.innerHTML = sanitizeHtml(html)
  // The second argument of `expect` is the message for a failure, so the actual HTML is shown
  // instead of just "false".
  expect(result.isEqualNode(expected), result.innerHTML).toBe(true)
})
