import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { build, defaultClientConditions, type InlineConfig, type Plugin } from 'vite'
import { buildSprite, spriteNames } from '../zqs/icons/sprites'
import { type BuiltPackage, descriptor, packages } from '../zqs/packages'
import { codeSplitting, compileAhead } from './codeSplitting'
import { buildCompanions } from './companions'
import { engines } from './engines'
import { type BuildConfig, buildConfig, entryFile, entryPages, entryScript } from './entryPages'
import { iconFont } from './iconFont'
import {
  type LegacyPackage,
  legacyEntryFile,
  legacyPackages,
  legacyPages,
  legacyProgram,
  legacyScript,
  localFiles,
} from './legacyPages'
import { buildMonitoring } from './monitoring'
import { finishPages } from './scriptHashes'
import { textsPlugin } from './textsPlugin'

const root = fileURLToPath(new URL('..', import.meta.url))
const dist = join(root, 'dist')
/** Output of `npm start` and the benchmark. `dist` contains only what is published. */
export const localDist = join(root, '.cache/dist')
export const { version } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))

export const common = (config: BuildConfig) => ({
  // Removes comments from templates. In production, Vue ignores the `class` that a parent sets on a
  // component if there is a comment beside its root element.
  plugins: [vue({ template: { compilerOptions: { comments: false } } }), textsPlugin(), iconFont()],
  define: {
    __VUE_OPTIONS_API__: 'false',
    __VUE_PROD_DEVTOOLS__: 'false',
    __VUE_PROD_HYDRATION_MISMATCH_DETAILS__: 'false',
    __VERSION__: JSON.stringify(config.versionName),
    __BUILD_HASH__: JSON.stringify(config.hash),
  },
})

export function fixedFiles(name: BuiltPackage): Record<string, string> {
  const files: Record<string, string> = {
    'descriptor.json': JSON.stringify(descriptor(name, version), null, 2),
  }
  for (const sprite of spriteNames) files[`svg/qz-pexa-${sprite}.svg.js`] = buildSprite(sprite)
  return files
}

const emitFixedFiles = (name: BuiltPackage): Plugin => ({
  name: 'fixed-files',
  generateBundle() {
    for (const [fileName, source] of Object.entries(fixedFiles(name)))
      this.emitFile({ type: 'asset', fileName, source })
  },
})

/**
 * Replaces Vite's function that loads the files of an `import()` by the project's own, which can
 * load a file again after a network failure.
 */
const importFiles: Plugin = {
  name: 'import-files',
  resolveId: {
    order: 'pre',
    handler: (id) =>
      id === '\0vite/preload-helper.js' ? join(root, 'src/core/page/importFiles.ts') : undefined,
  },
}

export function packageBuild(
  name: BuiltPackage,
  config = buildConfig(version),
  script = '',
  out = localDist,
): InlineConfig {
  const { plugins, define } = common(config)
  return {
    root: join(root, 'zqs', name),
    configFile: false,
    logLevel: 'warn',
    base: './',
    publicDir: false,
    plugins: [
      ...plugins,
      importFiles,
      entryPages(name, config, script),
      emitFixedFiles(name),
      compileAhead,
    ],
    define: { ...define, __PACKAGE__: JSON.stringify(name) },
    build: {
      target: engines,
      cssTarget: engines,
      outDir: join(out, name),
      emptyOutDir: true,
      chunkSizeWarningLimit: 900,
      modulePreload: {
        polyfill: false,
        // `importFiles.ts` needs the names of all files of an `import()`. By default, Vite lists
        // none if the imported script needs no other file.
        resolveDependencies: (file, files) => (files.length ? files : [file]),
      },
      rolldownOptions: {
        input: entryFile(name),
        output: { codeSplitting },
        // No warning if the main script already contains a page that is imported lazily: the route
        // tables import all pages in this way.
        checks: { pluginTimings: false, ineffectiveDynamicImport: false },
      },
    },
  }
}

/** Builds the pages for older versions of the community's app. */
function legacyBuild(name: LegacyPackage, config: BuildConfig, script: string, out: string) {
  const current = packageBuild(name, config, '', out)
  const { plugins } = common(config)
  return {
    ...current,
    root: join(root, 'src/legacy/packages', name),
    plugins: [...plugins, importFiles, legacyPages(name, script)],
    resolve: { conditions: ['legacy', ...defaultClientConditions] },
    build: {
      ...current.build,
      emptyOutDir: false,
      // A separate folder, which can be left out when a package is uploaded to the messenger app
      // as a mini-program: that app never opens these pages.
      assetsDir: 'assets/older',
      rolldownOptions: {
        ...current.build?.rolldownOptions,
        input: legacyEntryFile(name),
        // The pages recognise their main scripts by the prefix "qz-": if one fails to load, they
        // make the app show its error page.
        output: { codeSplitting, entryFileNames: 'assets/older/qz-[name]-[hash].js' },
      },
    },
  } satisfies InlineConfig
}

/**
 * Builds the pages for older apps with one classic script, for apps that open them from the phone's
 * files: modules can't be loaded there.
 */
function localBuild(name: LegacyPackage, config: BuildConfig, out: string): InlineConfig {
  // Keeps the `root` of the web build, which runs at the same time: both share compiled components,
  // and the ids that connect these with their styles depend on `root`.
  const { build: webBuild, ...web } = legacyBuild(name, config, '', out)
  return {
    ...web,
    plugins: common(config).plugins.filter(({ name }) => name !== 'icon-font'),
    build: {
      ...webBuild,
      cssCodeSplit: false,
      chunkSizeWarningLimit: 3000,
      // Inline, because web views may refuse to load a font from the phone's files.
      assetsInlineLimit: Number.POSITIVE_INFINITY,
      rolldownOptions: {
        ...webBuild.rolldownOptions,
        input: legacyProgram(name),
        checks: { ...webBuild.rolldownOptions.checks, emptyImportMeta: false },
        output: {
          format: 'iife',
          codeSplitting: false,
          entryFileNames: localFiles.script,
          assetFileNames: localFiles.style,
        },
      },
    },
  }
}

let productionBuilds = 0
let environment: string | undefined

/**
 * Runs a build with the NODE_ENV "production", without which the compiler and the libraries include
 * code for developers. Builds run in parallel, so only the last one to end restores the variable.
 */
async function inProduction(work: () => Promise<unknown>): Promise<void> {
  if (!productionBuilds++) environment = process.env.NODE_ENV
  process.env.NODE_ENV = 'production'
  try {
    await work()
  } finally {
    if (!--productionBuilds) {
      if (environment === undefined) delete process.env.NODE_ENV
      else process.env.NODE_ENV = environment
    }
  }
}

/** `settings` replaces values of `src/core/settings.ts` for one deployment. */
export async function buildPackages(out = localDist, settings?: object): Promise<void> {
  const started = Date.now()
  const config = buildConfig(version)
  const script = await entryScript(true)
  const names = Object.keys(packages) as BuiltPackage[]
  await inProduction(async () => {
    await Promise.all([
      ...names.map((name) => build(packageBuild(name, config, script, out))),
      buildMonitoring(out),
      buildCompanions(out),
    ])
    // Starts after the builds above have ended, because these empty the same folders first.
    const older = await legacyScript()
    await Promise.all(
      legacyPackages.flatMap((name) => [
        build(legacyBuild(name, config, older, out)),
        build(localBuild(name, config, out)),
      ]),
    )
  })
  finishPages(out, [...names, 'doc', 'tq_config'], settings)
  console.log(`Built ${names.join(', ')} in ${((Date.now() - started) / 1000).toFixed(1)} s`)
}

/** Builds the sandbox's page that shows every common component. It is never published. */
export async function buildGallery(out = localDist): Promise<void> {
  const { plugins, define } = common(buildConfig(version))
  const config: InlineConfig = {
    root: join(root, 'sandbox/gallery'),
    configFile: false,
    logLevel: 'warn',
    base: './',
    publicDir: false,
    plugins,
    define: { ...define, __PACKAGE__: '"detail"' },
    build: {
      target: engines,
      outDir: join(out, 'gallery'),
      emptyOutDir: true,
      chunkSizeWarningLimit: 900,
      rolldownOptions: { checks: { pluginTimings: false } },
    },
  }
  await inProduction(() => build(config))
}

/** `npm run build`. The optional argument is the JSON file with a deployment's settings. */
export async function run([file]: string[]): Promise<void> {
  const settings = file ? JSON.parse(readFileSync(file, 'utf8')) : undefined
  rmSync(dist, { recursive: true, force: true })
  await buildPackages(dist, settings)
}
