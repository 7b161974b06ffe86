/*
 * Sends the browser from a phone page to its counterpart on the PC site. `pcAddress` takes the
 * first rule of the package that fits the address and rewrites folder and route by it, while
 * `redirectPcPage` applies this to the current URL and remembers the destination between calls.
 */
import { PACKAGENAME } from '../env'
import { getHashQuery, getQueryText } from '../page/url'
import { isInIframe } from '../page/userAgent'

/** How to change the URL of a phone page to that of the same page on the PC site. */
interface PcRule {
  parts: string[]
  /** Folder in the path on the PC site, if it differs from that of the phone page. */
  segment?: string
  change?: (address: string) => string
  onlyIf?: (address: string) => boolean
}

/**
 * User pages with another `module`, such as `privilege`, match no rule and stay on the phone site.
 */
const spaceModules = ['post', 'reply', 'message', 'collect', 'follow']

const toPcModule = (address: string): string =>
  address
    .replace('/user?module=post', '/user?module=home&tab=post')
    .replace('/user?module=reply', '/user?module=home&tab=comment')

const toPcPaper = (address: string): string =>
  address.includes('tab=pre')
    ? address.replace('newpaper/channel', 'newpaper/periodicals')
    : address

const indexRules: PcRule[] = [
  {
    parts: ['#/list?', '#/group?', '#/storebox'],
    change: (address) => address.replace('/storebox', '/list'),
  },
  {
    parts: ['#/newpaper/', '#/topic?', '#/video', '#/search'],
    segment: 'plus',
    change: toPcPaper,
  },
  { parts: ['#/subject?'], segment: 'topic' },
]
const detailRules: PcRule[] = [{ parts: ['#/index?'], onlyIf: () => !isInIframe() }]
const spaceRules: PcRule[] = [
  {
    parts: ['#/user'],
    change: toPcModule,
    onlyIf: (address) => spaceModules.includes(getQueryText('module', getHashQuery(address))),
  },
  { parts: ['#/mask'], change: toPcModule },
  { parts: ['#/post'], segment: 'plus' },
]

/**
 * The first match wins, so order matters. In `qelvorPeople`, the spread comes after the default
 * `segment`, so a rule's own one prevails: `#/post` still goes to `plus`, not `space`.
 */
const rules: Record<string, PcRule[]> = {
  index: indexRules,
  detail: detailRules,
  space: spaceRules,
  donation: [
    { parts: ['#/donation/mydonation'], segment: 'topic' },
    {
      parts: ['https'],
      // Ignores the address: any https page not matched above ends up here, so this rule must stay
      // last.
      change: () => `${window.location.origin}/next/topic/#/subject?id=1062562327766564864`,
    },
  ],
  qelvorPeople: [
    ...indexRules,
    ...detailRules.map((rule) => ({ segment: 'detail', ...rule })),
    ...spaceRules.map((rule) => ({ segment: 'space', ...rule })),
  ],
}

export function pcAddress(address: string, packageName: string): string | undefined {
  const moved = address.replace('/h5/', '/next/')
  const rule = rules[packageName]?.find(
    ({ parts, onlyIf }) => parts.some((part) => moved.includes(part)) && (!onlyIf || onlyIf(moved)),
  )
  if (!rule) return undefined
  const segment = packageName === 'qelvorPeople' ? 'index' : packageName
  const plain = moved.replace('new.html', '')
  // Replaces just the first match, the folder: `/next/index/#/newpaper/channel?tab=pre` becomes
  // `/next/plus/#/newpaper/channel?tab=pre`, and `change` then turns `channel` into `periodicals`.
  const placed = rule.segment ? plain.replace(`/${segment}/`, `/${rule.segment}/`) : plain
  return rule.change?.(placed) ?? placed
}

let destination: string | undefined

export function redirectPcPage(): boolean {
  const address = pcAddress(window.location.href, PACKAGENAME)
  // A second call must not restart a pending navigation.
  if (address && address !== destination) window.location.replace(address)
  destination = address
  // Also true for a repeated call that starts no new navigation.
  return Boolean(address)
}
