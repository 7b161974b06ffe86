/*
 * Runs type checks, linting, import rules and tests as parallel child processes, then adds up the
 * test counts from the JSON reports. Browsers are prepared before any step starts, because the
 * children inherit `CHROMIUM` from this process's environment. The exit code is 0 only if each
 * step passed and the browsers could be prepared.
 */
import { spawn } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { ensureChromium, hasChineseFont } from './chromium'
import { endWithParent } from './endWithParent'
import { ensureWebKit, findWebKit } from './webkit'

const programs = ['src', 'zqs', 'zq-jsapi-sdk', 'safebrowser', 'tq_config', 'doc']

const resultFiles = ['.cache/unit-tests.json', '.cache/browser-tests.json']
const tests = (file: string, ...projects: string[]) => [
  'vitest',
  'run',
  ...projects.flatMap((name) => ['--project', name]),
  '--reporter=default',
  '--reporter=json',
  `--outputFile=${file}`,
]

const types = ['vue-tsc', '--noEmit', '-p', 'tsconfig.json']
const legacyCondition = ['--customConditions', 'legacy']
/**
 * This check uses the same tsconfig.json as the first one, at the same time but with another
 * condition, so it keeps its own cache.
 */
const legacyCache = ['--tsBuildInfoFile', '.cache/legacy-types.tsbuildinfo']

/**
 * The browser tests must stay last: `run` removes them with `pop` if a browser can't be prepared.
 */
const steps: [string, string[]][] = [
  ['types', types],
  ['types of the older pages', [...types, ...legacyCondition, ...legacyCache]],
  ['types of tools and tests', ['vue-tsc', '--noEmit', '-p', 'tsconfig.node.json']],
  ['lint and format', ['biome', 'check', '--error-on-warnings', '.']],
  ['import directions', ['depcruise', ...programs, '--output-type', 'err']],
  ['unit tests', tests(resultFiles[0], 'unit', 'sandbox')],
  ['browser tests', tests(resultFiles[1], 'browser')],
]

/** Runs one step. Steps run in parallel, so the output is printed only at the end. */
function passes([name, command]: (typeof steps)[number]): Promise<boolean> {
  const child = spawn('sh', [...endWithParent, 'npx', '--no-install', ...command], {
    detached: true,
  })
  // Parts are joined before decoding, since one may end in the middle of a multi-byte character.
  const output: Buffer[] = []
  for (const stream of [child.stdout, child.stderr])
    stream.on('data', (part: Buffer) => output.push(part))
  return new Promise((resolve) => {
    // `close` comes after both streams have ended, so no output is missing. A child ended by a
    // signal has the status null and counts as not passed.
    child.on('close', (status) => {
      console.log(`\n— ${name}\n${Buffer.concat(output).toString().trim()}`)
      resolve(status === 0)
    })
  })
}

export async function run(): Promise<void> {
  mkdirSync('.cache', { recursive: true })
  // Otherwise a step that ends before writing its report would contribute the counts of an earlier
  // run.
  for (const file of resultFiles) rmSync(file, { force: true })
  let noBrowser = ''
  try {
    process.env.CHROMIUM = ensureChromium()
    ensureWebKit()
  } catch (error) {
    noBrowser = (error as Error).message
    steps.pop() // the browser tests
  }
  console.log(`Running side by side: ${steps.map(([name]) => name).join(', ')} …`)
  const passed = await Promise.all(steps.map(passes))
  const failed = steps.filter((_, i) => !passed[i]).map(([name]) => name)
  if (failed.length) console.log(`\nNot passed: ${failed.join(', ')}`)
  if (noBrowser) console.log(`\nNot run: browser tests. ${noBrowser}`)
  else {
    if (!hasChineseFont())
      console.log(
        '\nNo Chinese font: tests may fail. On Debian: sudo apt install fonts-wqy-microhei',
      )
    if (!findWebKit())
      console.log('\nNot run: tests in WebKit. On Debian: sudo apt install webkit2gtk-driver xvfb')
  }

  // A step without a report is left out, so it adds nothing to the counts; its failure still shows
  // in `failed`.
  const results = resultFiles
    .filter(existsSync)
    .map((file) => JSON.parse(readFileSync(file, 'utf8')))
  const sum = (count: string) => results.reduce((total, result) => total + result[count], 0)
  console.log(`\n${sum('numPassedTests')} passed, ${sum('numFailedTests')} failed`)
  process.exit(failed.length || noBrowser ? 1 : 0)
}
