/*
 * Sends requests straight to the sandbox's Hono app, without a server, and checks the answers that
 * pages depend on. Nearly every request goes through `ask`, which unwraps the JSON envelope of
 * status, message and data. The tests of paging collect lists piece by piece, with a cursor made
 * from the last or first item they hold, and then look for gaps and repeats. Others write
 * something and read it back with a separate request, so they check what was stored and not merely
 * the answer to the write.
 */
import type { Hono } from 'hono'
import { beforeEach, expect, test } from 'vitest'
import type { CommentPageResult, CommentRecord, Post, PostCardItem } from '../../src/core/records'
import { createServices } from './index'

let services: Hono
// The tests leave likes, comments, faults and expired tokens behind, so each one starts with newly
// created services.
beforeEach(() => {
  services = createServices()
})

/**
 * `T` is only a cast: nothing checks the shape of the data. Failures do not throw either, because
 * the HTTP status is ignored; compare `status` in the result, where '0' means success. An answer
 * that is not JSON makes this reject.
 */
async function ask<T>(method: string, path: string, body?: unknown, headers = {}) {
  const answer = await services.request(path, {
    method,
    headers: { 'Content-Type': 'application/json', ...headers },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  return (await answer.json()) as { status: string; message: string; data: T }
}

const sectionPosts = '/qzgw/app/user/v1/sections/posts/list/get'
const comments = '/qzapi/app/user/v1/post/comment/list/get'

/**
 * Stops at the first empty page, so the last request always returns nothing. If the service
 * ignored the cursor, it would send the first page again and again, and this loop would not end.
 */
async function readAll<T>(next: (last: T | undefined) => Promise<T[]>): Promise<T[]> {
  const all: T[] = []
  for (let items = await next(undefined); items.length; items = await next(all[all.length - 1]))
    all.push(...items)
  return all
}

test.each(['createTime', 'replyTime', 'heat', 'LAST_POST'])(
  'loading a section page by page in the order "%s" skips and repeats no post',
  async (orderBy) => {
    const body = { sectionId: '104', categoryId: '', orderBy, expireStatus: 0 }
    // One request large enough for the whole section gives the expected order for the comparison
    // below.
    const whole = await ask<PostCardItem[]>('POST', sectionPosts, { ...body, limit: 999 })
    const paged = await readAll<PostCardItem>(async (last) => {
      // On the first call `last` is undefined, and spreading undefined adds no fields, so the
      // request has no cursor. The same three fields are sent for all four orders; none of them
      // holds the heat.
      const cursor = last && {
        lastPostId: last.postId,
        lastPostTime: last.creationDate,
        lastReplyTime: last.lastCommentDate,
      }
      return (await ask<PostCardItem[]>('POST', sectionPosts, { ...body, ...cursor, limit: 7 }))
        .data
    })
    // Without this, an empty or very short section would pass. More than 30 posts at 7 per page
    // means at least five pages that are joined.
    expect(paged.length).toBeGreaterThan(30)
    expect(paged.map(({ postId }) => postId)).toEqual(whole.data.map(({ postId }) => postId))
  },
)

/**
 * The end of the list decides both the direction and the names of the fields: 'first' gives
 * `isNext` 1 with `firstCommentId`, 'last' gives `isNext` 0 with `lastCommentId`.
 */
const cursorOf = (end: 'first' | 'last', comment: CommentRecord) => ({
  isNext: end === 'first' ? 1 : 0,
  pageSize: 20,
  [`${end}CreationDate`]: comment.createTime,
  [`${end}CommentId`]: comment.commentId,
  [`${end}CommentHotDegree`]: comment.hotDegree,
})

test.each([1, 3])(
  'from a linked comment, the list can be loaded to both ends (order %i)',
  async (sortBy) => {
    // `JSON.stringify` drops an undefined `commentId`, so only the first call below asks for the
    // linked comment.
    const load = async (page: object, commentId?: string) =>
      (await ask<CommentPageResult>('POST', comments, { postId: '1003', page, sortBy, commentId }))
        .data
    const first = await load({ isNext: 0, pageSize: 20 }, '10030500')
    expect(first.list.map(({ commentId }) => commentId)).toContain('10030500')

    const list = [...first.list]
    // `allowDown` tells whether there is more above the list, and `allowUp` whether there is more
    // below it. Each loop takes its cursor from the outermost comment so far, so new pages must be
    // added at that same end.
    for (let more = first.allowDown; more; ) {
      const above = await load(cursorOf('first', list[0]))
      list.unshift(...above.list)
      more = above.allowDown
    }
    for (let more = first.allowUp; more; ) {
      const below = await load(cursorOf('last', list[list.length - 1]))
      list.push(...below.list)
      more = below.allowUp
    }
    const { top } = await load({ isNext: 0, pageSize: 20 })
    // The set proves that no comment is missing, and the sum on the next line that none came
    // twice. Pinned comments are counted separately, because they come in `top` and not in the
    // list.
    expect(new Set([...top, ...list].map(({ commentId }) => commentId)).size).toBe(1000)
    expect(list.length + top.length).toBe(1000)
  },
)

test("a user's likes and comments are stored, and shown as this user's own", async () => {
  const open = async (user: string) =>
    (
      await ask<{ isLike: number; likeCount: number; commentCount: number }>(
        'GET',
        '/qzapi/app/user/v1/posts/1001',
        undefined,
        { Cookie: `sandbox_user=${user}` },
      )
    ).data
  const before = await open('staff')
  const like = { id: '1001', status: 0 }
  await ask('PUT', '/qzapi/app/user/v1/post/like', like)
  // The like is sent twice on purpose: the count must rise by one, not two. Neither request has a
  // cookie, yet the like shows up for `staff`, which is therefore the default user.
  await ask('PUT', '/qzapi/app/user/v1/post/like', like)
  expect(await open('staff')).toMatchObject({ isLike: 1, likeCount: before.likeCount + 1 })
  expect(await open('org')).toMatchObject({ isLike: 0, likeCount: before.likeCount + 1 })
  await ask('PUT', '/qzapi/app/user/v1/post/like', { id: '1001', status: 1 })
  expect(await open('staff')).toMatchObject({ isLike: 0, likeCount: before.likeCount })

  const written = { maskId: '4001', content: '来报到！\n\n大家好', attachments: '[]' }
  const { data } = await ask<{ commentId: string }>(
    'POST',
    '/qzapi/app/user/v1/posts/1001/comment',
    written,
  )
  const page = { isNext: 0, pageSize: 20 }
  // Order 1 puts the newest comment first, which is why `list[0]` must be the one just written.
  const newest = await ask<CommentPageResult>('POST', comments, { postId: '1001', page, sortBy: 1 })
  expect(newest.data.list[0]).toMatchObject({
    commentId: data.commentId,
    content: '来报到！<br>大家好',
    isSelf: 1,
  })
  expect((await open('staff')).commentCount).toBe(before.commentCount + 1)
})

test('missing fields of a record are null, at any depth', async () => {
  const page = { isNext: 0, pageSize: 20 }
  const { data } = await ask<CommentPageResult>('POST', comments, {
    postId: '1003',
    page,
    sortBy: 1,
  })
  // Picks a comment that has replies, since the check of `deleteType` inside a reply needs one.
  // `toMatchObject` tells null from a missing field, so leaving the field out would fail.
  const comment = data.list.find(({ commentReplyList }) => commentReplyList?.list.length)
  expect(comment).toMatchObject({ deleteType: null, floor: expect.any(Number) })
  expect(comment?.commentReplyList?.list[0]).toMatchObject({ deleteType: null })
  const rankings = '/qzapi/app/user/v1/hotlist/rankings?type=click'
  const { data: ranked } = await ask<{ list: object[] }>('GET', rankings)
  expect(ranked.list[0]).toMatchObject({ topicType: null })
})

test.each([
  { fieldId: '902', fieldType: 'CONTENT', sent: 'a\n\nb\nc', read: 'a<br>b<br>c' },
  { fieldId: '1104', fieldType: 'INTRODUCTION', sent: 'a\n\nb\nc', read: 'a\nb\nc' },
  { fieldId: '303', fieldType: 'CONTENT', sent: 'a\n\nb', read: 'a<br><br>b' },
])('line breaks in the field $fieldType $fieldId appear in the published post', async (typed) => {
  const { fieldId, fieldType, sent, read } = typed
  const title = { fieldId: '', fieldType: 'TITLE', fieldValue: '标题' }
  const fields = [title, { fieldId, fieldType, fieldValue: sent }]
  const written = { sectionId: '101', resourceId: '', maskId: '4001', templateId: '9', fields }
  const { data } = await ask<{ url: string }>('POST', '/qzapi/app/user/v1/posts', written)
  // The address of the new post ends in its id, which the next request needs to read the post
  // back.
  const [id] = /\d+$/.exec(data.url) ?? []
  const post = await ask<Post>('GET', `/qzapi/app/user/v1/posts/${id}`)
  expect(post.data.fields).toContainEqual(expect.objectContaining({ fieldType, fieldValue: read }))
})

test.each([
  [
    '/vaprel/pgat/ProxyForText/qzapi/app/user/v1/topics/search?key=C%252B%252B',
    'C++ 与 100% 覆盖率',
  ],
  [
    '/vaprel/pgat/FreeProxyForText/qzapi_en_beta/app/user/v1/topics/search?key=%25E5%25B7%25A5%25E4%25BD%258D',
    '我的工位',
  ],
  [
    '/vaprel/pgat/fg/ProxyForDownLoad/qzapi_beta/app/user/v1/topics/search?key=%E5%B7%A5%E4%BD%8D',
    '我的工位',
  ],
])('the gateway URL %s reaches its service', async (path, name) => {
  // The first two paths carry a key that is encoded twice: `C%252B%252B` becomes `C%2B%2B` and
  // then `C++`. The third is encoded once. `toEqual` also demands that the search finds exactly
  // one topic.
  expect((await ask<{ name: string }[]>('GET', path)).data).toEqual([
    expect.objectContaining({ name }),
  ])
})

test('simulated faults only affect the requests that they were set for', async () => {
  const open = async (headers = {}) =>
    (await ask('GET', '/qzapi/app/user/v1/posts/1001', undefined, headers)).status
  await ask('POST', '/sandbox/faults', {
    match: 'GET posts/1001',
    kind: 'status',
    status: '47000',
    times: 1,
  })
  expect([await open(), await open()]).toEqual(['47000', '0'])

  // With `each`, `times` counts per address: the post and its share count both fail once, and the
  // second request for the post succeeds.
  await ask('POST', '/sandbox/faults', {
    match: 'GET /',
    kind: 'status',
    status: '47000',
    times: 1,
    each: true,
  })
  const count = () => ask('GET', '/qzperson/app/v1/post/1001/share/count')
  expect([await open(), (await count()).status, await open()]).toEqual(['47000', '47000', '0'])

  const own = { sandbox_fault: JSON.stringify({ kind: 'status', status: '69005' }) }
  expect([await open(own), await open()]).toEqual(['69005', '0'])

  const token = {
    'QZ-XSRF-TOKEN': (await ask<{ token: string }>('POST', '/qzperson/v1/csrf-token')).data.token,
  }
  expect(await open(token)).toBe('0')
  await ask('POST', '/sandbox/tokens/expire')
  // The token was fetched before the expiry, so it is refused, while a request without any token
  // still passes.
  expect([await open(token), await open()]).toEqual(['47004', '0'])
})

test('a range request returns the requested part of a video', async () => {
  const headers = { Range: 'bytes=4-7' }
  // Both ends of a range are inclusive, so this asks for four bytes. In an MP4 file they follow
  // the four-byte size of the first box and hold its type, `ftyp`. The answer is not JSON, so
  // `ask` cannot be used.
  const part = await services.request('/qzmedia/files/day.mp4', { headers })
  expect([part.status, await part.text()]).toEqual([206, 'ftyp'])
})
