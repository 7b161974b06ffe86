import { host } from '#host'

/** Some hosts take a message away together with the page, so it gets its time before that closes. */
export async function showLastWords(message: string, time?: number): Promise<void> {
  host.showToastMessage({ message, time })
  await new Promise((resolve) => window.setTimeout(resolve, 1500))
}
