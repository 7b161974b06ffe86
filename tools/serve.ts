import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { buildGallery, buildPackages, dist } from './build'

/** `npm start`: builds everything and serves it beside the sandbox. */
export async function run(): Promise<void> {
  const port = Number(process.env.PORT ?? 4173)
  const app = createSandbox()
  app.route('/', servePackages(dist))
  try {
    await Promise.all([buildPackages(), buildGallery()])
    await listen(app, port)
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    process.exit(1)
  }
  console.log(`\nOpen http://localhost:${port}/ to try every page. Ctrl+C ends it.`)
}
