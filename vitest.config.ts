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
          // Faster than the default pool: loads jsdom once for each worker, not for each test file.
          pool: 'vmThreads',
          setupFiles: 'tests/jsdom.ts',
          include: ['{src,zqs,zq-jsapi-sdk,safebrowser,tq_config,doc}/**/*.test.ts'],
          // Makes Vite load this library: it imports CSS files, which Node.js can't load.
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
          // By default, `expect.poll` gives up after 1 second: too early for pages that load.
          expect: { poll: { timeout: 30000 } },
          maxWorkers: 6,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
