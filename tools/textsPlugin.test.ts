// @vitest-environment node
import { fileURLToPath } from 'node:url'
import { build, type Rollup } from 'vite'
import { expect, test } from 'vitest'
import { textsPlugin } from './textsPlugin'

/**
 * Covers three ways a key can appear: in plain data away from any `text` call, as the beginning of
 * a template, and whole in a call. `globalThis.two` is unknown during the build, so the bundler
 * can't reduce the template to one fixed key.
 */
const source = `
  import { text } from '${fileURLToPath(new URL('../src/locales/index.ts', import.meta.url))}'
  const menu = [{ label: 'detail.top' }]
  const reason = (n) => text(\`detail.unlikereason\${n}\`)
  const end = text('common.noMore')
  export default [text('comment.replys', [3]), text(menu[0].label), reason(globalThis.two ?? 2), end]`

async function buildPage(packageName: string, conditions: string[]): Promise<string> {
  const [{ output }] = (await build({
    configFile: false,
    logLevel: 'silent',
    define: { __PACKAGE__: JSON.stringify(packageName), 'process.env.NODE_ENV': '"production"' },
    resolve: { conditions },
    plugins: [
      {
        name: 'page',
        // The made-up id ends in `.ts` and lies outside `tools`; the texts plugin would skip it
        // otherwise.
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
    conditions: [],
    shown: ['3条回复', '置顶', '总结不准确', '已显示全部内容'],
    absent: /replies|Unpin|取消置顶/,
  },
  {
    packageName: 'detail',
    conditions: ['legacy'],
    shown: ['3条回复', '置顶', '总结不准确', '没有更多了'],
    absent: /Unpin|取消置顶|已显示全部内容/,
  },
  {
    packageName: 'qelvorPeople',
    conditions: [],
    shown: ['3 replies', 'Top', 'Inaccurate summary', "There's no more"],
    absent: /条回复|Unpin/,
  },
])(
  'a page of $packageName with the conditions $conditions contains only its own texts',
  async ({ packageName, conditions, shown, absent }) => {
    const code = await buildPage(packageName, conditions)
    // The bundle only declares a variable `shown`, so it is wrapped in a function that returns it.
    expect(new Function(`${code}; return shown`)()).toEqual(shown)
    // Pages built with `legacy` contain both languages, which is why that case doesn't list the
    // English "replies" as absent.
    expect(code).not.toMatch(absent)
  },
)
