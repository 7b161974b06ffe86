import { spawn } from 'node:child_process'
import { mkdtempSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { buildGallery, buildPackages } from '../tools/build'

declare module 'vitest' {
  export interface ProvidedContext {
    origin: string
    folder: string
  }
}

/** Builds the client's pages and serves them like `npm start`, for the tests in a browser. */
export default async function setup(project: TestProject) {
  // Each run has its own temporary folder, also for its browsers. This shell removes the folder
  // when its input closes, which happens even if the run is killed.
  process.env.TMPDIR = mkdtempSync(join(tmpdir(), 'tests-'))
  const removal = 'cat; until rm -rf "$TMPDIR" "$0"; do sleep 1; done'
  const cleaner = spawn('sh', ['-c', removal, project.tmpDir], {
    detached: true,
    stdio: ['pipe', 'ignore', 'ignore'],
  })
  const folder = join(process.env.TMPDIR, 'packages')
  await Promise.all([buildPackages(folder), buildGallery(folder)])
  project.provide('folder', folder)
  const app = createSandbox()
  app.route('/', servePackages(folder))
  const server = await listen(app, 0)
  // Otherwise a request can fail because the server closes the idle connection at that moment.
  server.keepAliveTimeout = 0
  project.provide('origin', `http://localhost:${(server.address() as AddressInfo).port}`)
  return () => {
    server.close()
    server.closeAllConnections()
    cleaner.stdin.end()
  }
}
