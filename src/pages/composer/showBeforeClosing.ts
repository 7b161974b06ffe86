import { host } from '#host'

/** Waits before the page closes, because some apps remove the message together with the page. */
export async function showBeforeClosing(message: string, time?: number): Promise<void> {
  host.showToastMessage({ message, time })
  await new Promise((resolve) => window.setTimeout(resolve, 1500))
}
