import { mkdtempSync, rmSync } from 'node:fs'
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
    /** Where the built packages lie. */
    folder: string
  }
}

/** Browser tests run against the built packages, served as `npm start` does. */
export default async function setup(project: TestProject) {
  // A folder of its own, so that several runs and `npm start` don't disturb each other.
  const folder = mkdtempSync(join(tmpdir(), 'packages-'))
  await Promise.all([buildPackages(folder), buildGallery(folder)])
  project.provide('folder', folder)
  const app = createSandbox()
  app.route('/', servePackages(folder))
  const server = await listen(app, 0)
  project.provide('origin', `http://localhost:${(server.address() as AddressInfo).port}`)
  return () => {
    server.close()
    server.closeAllConnections()
    rmSync(folder, { recursive: true })
  }
}
