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

/** A classic script from a TypeScript file, built once while the server runs. */
export function bundleScript(entry: string): Promise<string> {
  const known = bundles.get(entry)
  if (known) return known
  const made = bundle(entry)
  bundles.set(entry, made)
  made.catch(() => bundles.delete(entry))
  return made
}
