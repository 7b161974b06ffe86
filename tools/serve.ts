import { spawnSync } from 'node:child_process'
import { setFlagsFromString } from 'node:v8'
import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { buildGallery, buildPackages, localDist } from './build'

/** `npm start`: builds everything and serves it, with simulated services and phone apps. */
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
  // Starts the server once before the build, to report at once if the port is already in use.
  ;(await start()).close()
  // Builds in a separate process, so that the large memory of a build is free again afterwards.
  const { status } = spawnSync(process.execPath, ['tools/run.mjs', 'serve', 'build'], {
    stdio: 'inherit',
  })
  if (status !== 0) process.exit(1)
  // Frees unused memory earlier: each reset of the sample data leaves up to 10 MB behind.
  setFlagsFromString('--heap-growing-percent=50')
  await start()
  console.log(`\nOpen http://localhost:${port}/ to try every page. Ctrl+C ends it.`)
}
