import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { textsPlugin } from './tools/textsPlugin.ts'

export default defineConfig({
  plugins: [vue(), textsPlugin()],
  define: { __PACKAGE__: '"detail"', __VERSION__: '"0.0.10"', __BUILD_HASH__: '"1"' },
  test: {
    // The first test of a file may load many modules, which takes long on a busy machine.
    testTimeout: 20000,
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          environment: 'jsdom',
          // Loads jsdom once for each worker, not for each file.
          pool: 'vmThreads',
          setupFiles: 'tests/jsdom.ts',
          include: ['{src,zqs,zq-jsapi-sdk,safebrowser,tq_config,doc}/**/*.test.ts'],
          // The components of this library import CSS files, which Node.js itself cannot load.
          server: { deps: { inline: ['vant'] } },
        },
      },
      {
        extends: true,
        test: { name: 'sandbox', environment: 'node', include: ['{sandbox,tools}/**/*.test.ts'] },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          environment: 'node',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/setup.ts',
          // Lets all test files of a worker share one browser.
          isolate: false,
          testTimeout: 60000,
          hookTimeout: 60000,
          // The same time limit as for the browser driver's `waitFor`.
          expect: { poll: { timeout: 30000 } },
          maxWorkers: 6,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
