/*
 * Supplies the articles of a publication page by page. `useArticles` requests a page from a
 * cursor, and `articlePage` turns the answer into cards and the cursor for the next page.
 */
import { type Page, usePagedList } from '../../components/usePagedList'
import type { CardItem } from '../../content/cards/cardItem'
import { hideCircleLoading } from '../../core/page/pageLoading'
import { prefetchPosts } from '../../core/post/postPreview'
import type { PaperArticle } from '../../core/records'
import { createUuid } from '../../core/text/ids'
import { type ArticlesQuery, paperApi } from './api'
import { articleListPath, type PublicationId } from './publications'

const PAGE_SIZE = 20
type Cursor = Omit<ArticlesQuery, 'size'>
const START: Cursor = { lastCreationTime: '', lastPostId: '', lastIndex: '' }

/**
 * A type guard, so that `filter` drops empty or non-text entries and narrows the type.
 */
const isUrl = (url: unknown): url is string => typeof url === 'string' && url !== ''

/** `uuid` is the key in lists: the same article can appear again on a later page. */
export type ArticleCard = CardItem & { uuid: string }

const articleCard = (article: PaperArticle): ArticleCard => ({
  ...article,
  uuid: createUuid(),
  images: (Array.isArray(article.imageUrls) ? article.imageUrls : [])
    .filter(isUrl)
    .map((url) => ({ url })),
  creationDate: article.creationTime,
})

/**
 * A page with fewer than 20 articles is the last: 19 give `next: null`, 20 give a cursor. `last`
 * is undefined for an empty list, but then it is not read.
 */
export function articlePage(articles: PaperArticle[]): Page<ArticleCard, Cursor> {
  const last = articles[articles.length - 1]
  const isEnd = articles.length < PAGE_SIZE
  return {
    items: articles.map(articleCard),
    next: isEnd
      ? null
      : {
          lastCreationTime: last.creationTime,
          lastPostId: last.postId,
          lastIndex: last.listIndex,
        },
  }
}

export const useArticles = (publicationId: PublicationId) =>
  usePagedList<ArticleCard, Cursor>(async (from) => {
    // Unknown publication in the URL: show an empty list, since a retry would fail again.
    if (!articleListPath(publicationId)) {
      hideCircleLoading()
      return { status: '0', data: { items: [], next: null } }
    }
    // The first page has no cursor, so the empty values of `START` are sent.
    const answer = await paperApi.getAllList(publicationId, { size: PAGE_SIZE, ...(from ?? START) })
    hideCircleLoading()
    const { status, data: articles } = answer
    // Malformed data is removed even if the status is "0", so no cards are built from it.
    if (status !== '0' || !Array.isArray(articles)) return { ...answer, data: undefined }
    // Not awaited, so the list does not wait for the posts.
    void prefetchPosts(articles)
    return { ...answer, data: articlePage(articles) }
  })
