import { host } from '#host'
import { text } from '../locales'

/** Reports failures, too: some web views refuse to copy, and the user would paste older text. */
export async function copyWithToast(
  content: string,
  message = text('comment.copySuccessed'),
): Promise<void> {
  const isCopied = await host.copyToClipboard(content)
  host.showToastMessage({ message: isCopied ? message : text('detail.operationFail') })
}
