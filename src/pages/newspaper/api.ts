/*
 * Defines the requests for newspaper articles and issues. Some of their options come from `early`,
 * so that the key or URL is defined in one place.
 */
import type { Id, PaperArticle, PeriodicalDetail, PeriodicalEntry, Time } from '../../core/records'
import { getRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'
import { path } from '../../core/requests/path'
import { articleListPath, type PublicationId } from './publications'

/**
 * The `last…` fields describe the last article already received and are empty for the first page.
 */
export interface ArticlesQuery {
  size: number
  lastCreationTime: Time | ''
  lastPostId: Id
  lastIndex: number | ''
}

export const paperApi = {
  getAllList: (publicationId: PublicationId, params: ArticlesQuery) =>
    getRequest<PaperArticle[]>({
      url: articleListPath(publicationId),
      params,
      preKey: early.paperArticles(publicationId).preKey,
    }),
  // Size and page number are part of the path, while the publication is a query parameter.
  getPreList: ({
    pageSize,
    curPage,
    publicationId,
  }: {
    pageSize: number
    curPage: number
    publicationId: PublicationId
  }) =>
    getRequest<{ periodicalList?: PeriodicalEntry[] }>({
      url: path`/paper/services/mobile/periodical/list/page/${String(pageSize)}/${String(curPage)}`,
      params: { publicationId },
    }),
  getPeriodicalShare: (periodicalId: Id) =>
    getRequest<PeriodicalDetail>(early.paperDirectory(periodicalId)),
}
