// Starts a tool of this folder: `node tools/run.mjs serve`. Plain JavaScript, since it must run
// before anything is installed; the tools themselves are TypeScript.
import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)

const fail = (message) => {
  console.error(message)
  process.exit(1)
}

const [major, minor] = process.versions.node.split('.').map(Number)
const isSupported = (major === 20 && minor >= 19) || (major === 22 && minor >= 13) || major >= 24
if (!isSupported)
  fail(`This project needs Node.js 20.19+, 22.13+ or 24+; this is ${process.versions.node}.`)

// Tests fail if the shell sets this variable to "production". Builds set it themselves.
delete process.env.NODE_ENV

const installed = 'node_modules/.package-lock.json'
const isFresh = !existsSync(installed)
if (isFresh || statSync('package-lock.json').mtimeMs > statSync(installed).mtimeMs) {
  console.log('Installing packages …')
  // For updates `install`, because `ci` deletes node_modules first, which other processes may use.
  // Without `--no-save`, some versions of npm change package-lock.json, and `git pull` then fails.
  const command = [isFresh ? 'ci' : 'install', '--no-save', '--no-audit', '--no-fund']
  const { status } = spawnSync('npm', command, { stdio: 'inherit' })
  if (status !== 0) fail('Packages could not be installed: see npm’s message above.')
}

const [, , tool, ...options] = process.argv
const { runnerImport } = await import('vite')
const { module } = await runnerImport(`${root}tools/${tool}.ts`, {
  configFile: false,
  logLevel: 'error',
  root,
})
await module.run(options)
