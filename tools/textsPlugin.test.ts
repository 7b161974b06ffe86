// @vitest-environment node
import { fileURLToPath } from 'node:url'
import { build, type Rollup } from 'vite'
import { expect, test } from 'vitest'
import { textsPlugin } from './textsPlugin'

const source = `
  import { text } from '${fileURLToPath(new URL('../src/locales/index.ts', import.meta.url))}'
  const menu = [{ label: 'detail.top' }]
  const reason = (n) => text(\`detail.unlikereason\${n}\`)
  export default [text('comment.replys', [3]), text(menu[0].label), reason(globalThis.two ?? 2)]`

async function buildPage(packageName: string): Promise<string> {
  const [{ output }] = (await build({
    configFile: false,
    logLevel: 'silent',
    define: { __PACKAGE__: JSON.stringify(packageName), 'process.env.NODE_ENV': '"production"' },
    plugins: [
      {
        name: 'page',
        resolveId: (id) => (id.endsWith('page.ts') ? '/page.ts' : undefined),
        load: (id) => (id === '/page.ts' ? source : undefined),
      },
      textsPlugin(),
    ],
    build: { write: false, lib: { entry: 'page.ts', formats: ['iife'], name: 'shown' } },
  })) as Rollup.RollupOutput[]
  return output[0].code
}

test.each([
  {
    packageName: 'detail',
    shown: ['3条回复', '置顶', '总结不准确'],
    absent: /replies|Unpin|取消置顶/,
  },
  {
    packageName: 'qelvorPeople',
    shown: ['3 replies', 'Top', 'Inaccurate summary'],
    absent: /条回复|Unpin/,
  },
])(
  '$packageName carries the texts it names, in its language',
  async ({ packageName, shown, absent }) => {
    const code = await buildPage(packageName)
    expect(new Function(`${code}; return shown`)()).toEqual(shown)
    expect(code).not.toMatch(absent)
  },
)
