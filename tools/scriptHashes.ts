import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { packages } from '../zqs/packages'

const inlineScript = /<script(?: type="module")?>([\s\S]*?)<\/script>/g

/**
 * Adds the settings of a deployment to the built pages, and lists the hashes of all their inline
 * scripts for a content security policy without `'unsafe-inline'`. The list is a file for nginx. It
 * is used together with the list of the previous version, whose pages some users still receive while
 * a new version is published.
 */
export function finishPages(out: string, folders: string[], settings?: object): void {
  const text = JSON.stringify(settings)?.replace(/</g, '\\u003c')
  const hashes = new Set<string>()
  for (const folder of folders) {
    for (const name of readdirSync(join(out, folder)).filter((name) => name.endsWith('.html'))) {
      const file = join(out, folder, name)
      let page = readFileSync(file, 'utf8')
      if (text && folder in packages) {
        page = page.replace('<head>', () => `<head><script>window.qzSettings=${text}</script>`)
        writeFileSync(file, page)
      }
      for (const [, script] of page.matchAll(inlineScript))
        hashes.add(`'sha256-${createHash('sha256').update(script).digest('base64')}'`)
    }
  }
  const list = Array.from(hashes).sort().join(' ')
  const name = createHash('sha256').update(list).digest('hex').slice(0, 8)
  const place = join(out, 'script-hashes')
  rmSync(place, { recursive: true, force: true })
  mkdirSync(place)
  writeFileSync(join(place, `${name}.conf`), `set $script_hashes "$script_hashes ${list}";\n`)
}
