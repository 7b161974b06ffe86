/*
 * Checks that message text is escaped except for `<em>`, and that a mention code becomes a link
 * showing `@` and the name.
 */
import { expect, test } from 'vitest'
import { messageHtml } from './messageText'

test.each([
  { text: '找到<em>班车</em>了 <b>&</b>', html: '找到<em>班车</em>了 &lt;b&gt;&amp;&lt;/b&gt;' },
  {
    text: '[at::::maskName=小林::::maskId=7::::] 看<b>这里</b>',
    html: /<a [^>]*class="system_user_at_link"[^>]*>@小林 ?<\/a> ?看&lt;b&gt;这里&lt;\/b&gt;/,
  },
])('the message "$text" becomes safe HTML', ({ text, html }) => {
  expect(messageHtml(text)).toMatch(html)
})
