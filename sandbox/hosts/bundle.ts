/*
 * Bundles an entry file into one browser script in memory. The promise is cached by entry before
 * the build ends, so simultaneous requests share one build.
 */
import { build, type Rollup } from 'vite'

const bundles = new Map<string, Promise<string>>()

async function bundle(entry: string): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    build: {
      write: false,
      minify: false,
      target: ['chrome74', 'safari13'],
      lib: { entry, formats: ['iife'], name: 'sandboxScript' },
    },
  })
  const [{ output }] = (Array.isArray(result) ? result : [result]) as Rollup.RollupOutput[]
  return output[0].code
}

export function bundleScript(entry: string): Promise<string> {
  const cached = bundles.get(entry)
  if (cached) return cached
  const script = bundle(entry)
  bundles.set(entry, script)
  // Forgets a failed build so that the next request tries again. Callers still receive the error
  // through `script`.
  script.catch(() => bundles.delete(entry))
  return script
}
