/** Sends the gallery page its picture. In production, the PC site that embeds the page does so. */
async function sendImage(page: Window): Promise<void> {
  // The id is read from the hash, where the page's router keeps its query. Without a match, `uuid`
  // is undefined and the next lines fall through to the return.
  const [, uuid] = /[?&]uuid=(\d+)/.exec(page.location.hash) ?? []
  const answer = uuid && (await fetch(`/qzapi/app/user/v1/posts/${uuid}`))
  const post = answer && (await answer.json()).data
  if (!post?.images?.length) return
  const [{ id, url, width, height }] = post.images
  const gallery = {
    galleryTagName: '风景,湖,旅行',
    galleryTagId: '7,8,9',
    tagCategoryName: '自然,园区',
    tagCategoryId: '1,2',
    gallerySourceUrl: new URL(url, page.location.href).href,
    allowWritePost: 1,
  }
  const img = {
    ...{ id, url, width, height, urlSmall: url, downloadUrl: url, fileName: `${id}.jpg` },
    ...{ extension: 'jpg', size: 2_345_678, downloadCount: 12, isAuthorized: 1 },
    ...{ author: '朱南星', captureYear: '2023', description: '清晨六点半，湖面上还没有人。' },
    ...{ imgIds: [id], sourceImgIds: [''] },
  }
  // The gallery's fields come after those of the post and win where both have the same name.
  const data = { topic: { ...post, ...gallery }, img, isImageAdmin: 1, favoriteStatus: 0 }
  page.postMessage({ from: 'pc', key: 'imgInfo', data }, window.location.origin)
}

// The picture is sent only after the page has reported "ready", when it is able to receive it. The
// origin check also ignores messages of other sites, and the sender's window is the one that gets
// the answer.
window.addEventListener('message', ({ data, origin, source }) => {
  if (origin !== window.location.origin || data?.from !== 'h5' || data.key !== 'ready') return
  if (source && source !== window) void sendImage(source as Window)
})
