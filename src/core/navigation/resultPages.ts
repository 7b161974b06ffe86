import { host } from '#host'
import { text } from '../../locales'
import { navigateTo } from './navigateTo'

type Target = Record<string, unknown>

/** Pages that ask for reasons and hand back whether something was done. */
export const openResultPage = (url: string, query: Target, nextPage?: unknown): Promise<unknown> =>
  navigateTo({ url, packageName: 'detail', callback: true, query: { ...query }, nextPage })

/** The opened page still slides away; a toast at once would go with it. */
const toastLater = (message: string, position?: 'center') =>
  window.setTimeout(() => host.showToastMessage({ message, position }), 400)

/** Reports a post, a comment, a reply or a bullet comment. */
export async function openReportPage(query: Target): Promise<unknown> {
  const result = await openResultPage('/reportPage', query)
  if (result) toastLater(text('detail.reportTip'), 'center')
  return result
}

export const openDeletePage = (query: Target): Promise<unknown> =>
  openResultPage('/deletePage', query)

/** Says that it worked, where the opened page handed back a result; else the user just left it. */
export function toastPageResult(result: unknown, message = '', followUp?: () => unknown): void {
  if (!result) return
  toastLater(message || text('detail.operationSucceeded'))
  followUp?.()
}
