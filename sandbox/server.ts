/*
 * Assembles the sandbox's Hono app from its parts and starts it on a Node server. `createSandbox`
 * opens no port; `listen` does, and also hands the raw server to the live bullets.
 */
import { createServer, type Server } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { createCompanions } from './companions'
import { createHome } from './home'
import { createHosts } from './hosts'
import { createServices } from './services'
import { serveLiveBullets } from './services/liveBullets'

export function createSandbox(): Hono {
  const app = new Hono()
  // Hono runs handlers in the order of registration, so this must come before the routes that it
  // should compress.
  app.use(compress())
  app.route('/', createHosts())
  app.route('/', createHome())
  app.route('/', createCompanions())
  app.route('/', createServices())
  return app
}

export function listen(app: Hono, port: number): Promise<Server> {
  const server = createServer(getRequestListener(app.fetch))
  serveLiveBullets(server)
  return new Promise((resolve, reject) => {
    // Turns a failed start into a rejection. If port 3000 is taken, the message suggests
    // `PORT=3001`.
    server.once('error', (error: NodeJS.ErrnoException) =>
      reject(
        error.code === 'EADDRINUSE'
          ? new Error(`Port ${port} is in use. Choose another one: PORT=${port + 1} npm start`)
          : error,
      ),
    )
    server.listen(port, () => resolve(server))
  })
}
