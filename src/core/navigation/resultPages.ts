import { host } from '#host'
import { text } from '../../locales'
import { navigateTo } from './navigateTo'

type Target = Record<string, unknown>

/** Opens a form, such as the one for reports. Resolves with undefined if the user cancels. */
export const openResultPage = (url: string, query: Target, nextPage?: unknown): Promise<unknown> =>
  navigateTo({ url, packageName: 'detail', callback: true, query: { ...query }, nextPage })

/** Waits until the closed page has slid away, or the toast would disappear with it. */
const toastLater = (message: string, position?: 'center') =>
  window.setTimeout(() => host.showToastMessage({ message, position }), 400)

export async function openReportPage(query: Target): Promise<unknown> {
  const result = await openResultPage('/reportPage', query)
  if (result) toastLater(text('detail.reportTip'), 'center')
  return result
}

export const openDeletePage = (query: Target): Promise<unknown> =>
  openResultPage('/deletePage', query)

export function toastPageResult(result: unknown, message = '', followUp?: () => unknown): void {
  if (!result) return
  toastLater(message || text('detail.operationSucceeded'))
  followUp?.()
}
