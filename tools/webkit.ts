import { spawnSync } from 'node:child_process'
import { install } from './chromium'

/** Path of Debian's small WebKit browser. Undefined if it, its driver or `xvfb-run` is missing. */
export function findWebKit(): string | undefined {
  const search =
    'command -v WebKitWebDriver && command -v xvfb-run && ls /usr/lib/*/webkit2gtk-*/MiniBrowser'
  const { status, stdout } = spawnSync('sh', ['-c', search], { encoding: 'utf8' })
  return status === 0 ? stdout.trim().split('\n').pop() : undefined
}

export function ensureWebKit(): void {
  if (!findWebKit()) install('webkit2gtk-driver', 'xvfb')
}
