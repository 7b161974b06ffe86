import { getQueryText } from '../../core/page/url'
import { early } from '../../core/requests/earlyRequests'

/** `pageType` of the URL. 1: staff magazine; 2: management newsletter; 4: staff newspaper. */
export type PublicationId = string

interface Publication {
  masthead: string
  /** Font size of the masthead in pixels. */
  height: number
  /** Title of shared issues, followed by the issue number. Missing: issues cannot be shared. */
  sharedAs?: string
}

const publications: Record<PublicationId, Publication> = {
  1: { masthead: 'Qelvor人', height: 24, sharedAs: '《Qelvor人》' },
  2: { masthead: '管理视角', height: 24 },
  4: { masthead: '员工心声', height: 14 },
}

export const getPublication = (id: PublicationId): Publication =>
  publications[id] ?? publications[1]

export const currentPublication = (): PublicationId => getQueryText('pageType')

export const articleListPath = (id: PublicationId): string =>
  early.paperArticles(id || '1').url.split('?')[0]
