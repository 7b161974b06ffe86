import { spawnSync } from 'node:child_process'
import { setFlagsFromString } from 'node:v8'
import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { buildGallery, buildPackages, localDist } from './build'

/** `npm start`: builds everything and serves it together with the sandbox. */
export async function run([step]: string[]): Promise<void> {
  if (step === 'build') {
    await Promise.all([buildPackages(), buildGallery()])
    return
  }
  const port = Number(process.env.PORT ?? 4173)
  const app = createSandbox()
  app.route('/', servePackages(localDist))
  const start = () =>
    listen(app, port).catch((error) => {
      console.error(error instanceof Error ? error.message : error)
      process.exit(1)
    })
  // Reports a port that is already in use now, not after the build.
  ;(await start()).close()
  // In a separate process, whose memory is free afterwards: a build needs more than the sandbox.
  const { status } = spawnSync(process.execPath, ['tools/run.mjs', 'serve', 'build'], {
    stdio: 'inherit',
  })
  if (status !== 0) process.exit(1)
  // Frees memory earlier: each browser test creates its own sandbox data, which adds up.
  setFlagsFromString('--heap-growing-percent=50')
  await start()
  console.log(`\nOpen http://localhost:${port}/ to try every page. Ctrl+C ends it.`)
}
