/*
 * Bundles the `zq-jsapi-sdk` script into a single classic script with Vite, and either returns its
 * code or writes it below an output folder.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, type Rolldown } from 'vite'
import { engines } from './engines'

const root = fileURLToPath(new URL('..', import.meta.url))

export async function monitoringScript(minify: boolean): Promise<string> {
  const result = await build({
    root,
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: {
      write: false,
      minify,
      target: engines,
      lib: { entry: join(root, 'zq-jsapi-sdk/script.ts'), formats: ['iife'], name: 'oxm' },
    },
  })
  // A library build returns one result per format, here only `iife`. Because of `write: false`,
  // the code exists nowhere but in this result.
  const [{ output }] = result as Rolldown.RolldownOutput[]
  return output[0].code
}

export async function buildMonitoring(out: string): Promise<void> {
  const script = await monitoringScript(true)
  mkdirSync(join(out, 'zq-jsapi-sdk'), { recursive: true })
  writeFileSync(join(out, 'zq-jsapi-sdk/oxm_f.js'), script)
}
