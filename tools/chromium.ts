/*
 * Finds a Chromium-based browser for the callers and, on Debian with root rights, installs what is
 * missing. `ensureChromium` ties the steps together: it checks for a Chinese font, then searches
 * and installs in turns, and throws if no browser turns up.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The headless shell comes first, because tests need half the CPU time with it. */
const installable = ['chromium-headless-shell', 'chromium']
const names = [...installable, 'chromium-browser', 'google-chrome', 'google-chrome-stable']

export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  // Tries one name in all folders before the next name, so the order of `names` counts more than
  // the order of PATH.
  const files = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return files
    .concat('/Applications/Google Chrome.app/Contents/MacOS/Google Chrome')
    .find(existsSync)
}

/**
 * If `fc-list` can't be started, `stdout` is null and the result is true, so no font gets
 * installed.
 */
export const hasChineseFont = () =>
  spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim() !== ''

/** Installs Debian packages. Does nothing on other systems or without root rights. */
export function install(...names: string[]): void {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return
  console.log(`Installing ${names.join(', ')} …`)
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
  for (const command of [['update'], ['install', '-y', ...names]])
    spawnSync('apt-get', ['-qq', ...command], { stdio: ['ignore', 'ignore', 'inherit'], env })
}

export function ensureChromium(): string {
  if (!hasChineseFont()) install('fonts-wqy-microhei')
  // Searches again before each package, so `chromium` is installed only if the headless shell
  // still can't be found.
  for (const name of installable) if (!findChromium()) install(name)
  const browser = findChromium()
  if (!browser)
    throw new Error(
      'No browser was found. Install one (on Debian: sudo apt install chromium fonts-wqy-microhei),' +
        ' or set CHROMIUM to its path.',
    )
  return browser
}
