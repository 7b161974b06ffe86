import { host } from '#host'
import { text } from '../locales'

/** For taps on "copy": a web view may refuse it, and the reader would paste something else. */
export async function copyWithToast(
  content: string,
  message = text('comment.copySuccessed'),
): Promise<void> {
  const isCopied = await host.copyToClipboard(content)
  host.showToastMessage({ message: isCopied ? message : text('detail.operationFail') })
}
