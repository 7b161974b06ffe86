import { spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { ensureChromium } from './chromium'

const programs = ['src', 'zqs', 'zq-jsapi-sdk', 'safebrowser', 'tq_config', 'doc']

const steps: [string, string[]][] = [
  ['types', ['vue-tsc', '--noEmit', '-p', 'tsconfig.json']],
  ['types of tools and tests', ['vue-tsc', '--noEmit', '-p', 'tsconfig.node.json']],
  ['lint and format', ['biome', 'check', '--error-on-warnings', '.']],
  ['import directions', ['depcruise', ...programs, '--output-type', 'err']],
  [
    'tests',
    ['vitest', 'run', '--reporter=default', '--reporter=json', '--outputFile=.cache/tests.json'],
  ],
]

/** `npm test`: everything that a change must pass; each step runs, so that one run tells all. */
export async function run(): Promise<void> {
  mkdirSync('.cache', { recursive: true })
  const failed: string[] = []
  try {
    process.env.CHROMIUM = ensureChromium()
  } catch (error) {
    console.error((error as Error).message)
    process.exit(1)
  }
  for (const [name, command] of steps) {
    console.log(`\n— ${name}`)
    const { status } = spawnSync('npx', ['--no-install', ...command], { stdio: 'inherit' })
    if (status !== 0) failed.push(name)
  }
  const counts = JSON.parse(readFileSync('.cache/tests.json', 'utf8'))
  if (failed.length) console.log(`\nNot passed: ${failed.join(', ')}`)
  console.log(`\n${counts.numPassedTests} passed, ${counts.numFailedTests} failed`)
  process.exit(failed.length ? 1 : 0)
}
