/*
 * Builds the list of pages to open, with search, recent places and links to the English and
 * desktop sites. Each link is a real address, so it works in a new tab, while a plain click goes
 * through `open`, which signs in the right user and shows the page in the phone. `entries` holds
 * the links that search and `refreshLinks` work on, so these two follow one list.
 */
import type { Place } from '../places'
import { addressOf, englishAddress, type Target } from './addresses'
import { chooseUser } from './choices'
import { bilingual, byId, create, recall, remember } from './dom'
import { hasPhone, openInPhone } from './phone'
import { samples } from './samples'

interface Entry extends Target {
  note: string
  needsHost?: boolean
  element: HTMLAnchorElement
}

/**
 * The posts must be added first: `filter` recognises them by their position.
 */
const entries: Entry[] = []
const recentPlace = byId('recent')
const search = byId('search') as HTMLInputElement
const showAllPosts = () => {
  // This stays set until the page is reloaded, so clearing the search doesn't fold the posts
  // again.
  allPosts = true
  filter(search.value)
}
const morePosts = create(
  'button',
  { type: 'button', className: 'more', onclick: showAllPosts },
  ...bilingual(`全部 ${samples.posts.length} 个帖子 / All posts`),
)

function open(target: Target, event?: MouseEvent): void {
  const { title, package: packageName, path, user } = target
  // Signs in before anything loads, so that the page's first requests already carry the right
  // user. This also covers new tabs.
  chooseUser(user)
  // A path that is opened again moves to the front instead of appearing twice. The list holds at
  // most 6 places.
  const known = recall<Target[]>('recent', []).filter((other) => other.path !== path)
  remember('recent', [{ title, package: packageName, path, user }, ...known].slice(0, 6))
  showRecent()
  // With one of these keys the browser opens the link itself, in a new tab or window, so the phone
  // stays as it is.
  if (event?.metaKey || event?.ctrlKey || event?.shiftKey) return
  if (hasPhone()) {
    event?.preventDefault()
    // A click on a narrow screen simply follows the link. Without an event, after Enter in the
    // search field, there is no link to follow, so the address is opened here.
    openInPhone(target)
  } else if (!event) window.location.assign(addressOf(target))
}

function link(target: Target, ...children: (Node | string)[]): HTMLAnchorElement {
  return create(
    'a',
    { href: addressOf(target), onclick: (event) => open(target, event) },
    ...children,
  )
}

function showRecent(): void {
  const recent = recall<Target[]>('recent', [])
  const links = recent.map((target) => link(target, target.title))
  recentPlace.replaceChildren(
    ...(links.length ? [create('span', {}, ...bilingual('最近 / Recent')), ...links] : []),
  )
}

function addGroup(title: string, english: string, items: Node[]): void {
  const heading = create('h2', {}, title, create('small', { lang: 'en' }, english))
  const list = create('div', { className: 'items' }, ...items)
  byId('places').append(create('section', {}, heading, list))
}

function addEntry(target: Target, note: string, place?: Place): HTMLAnchorElement {
  // Without a note, the path up to its "?" is shown: `/user?module=home` gives `/user`.
  const detail = create('small', {}, note || target.path.split('?')[0])
  const badge = create('i', { title: '在信使或 App 里才完整' }, '宿主')
  const element = link(target, create('b', {}, target.title), detail)
  if (place?.needsHost) element.append(badge)
  entries.push({ ...target, note, element })
  return element
}

function englishLink(title: string, path: string): HTMLAnchorElement {
  const element = create('a', { href: englishAddress(path), target: '_blank', rel: 'noopener' })
  element.append(create('b', {}, title), create('small', {}, `${path} ↗`))
  return element
}

const fewPosts = 10
let allPosts = false

/**
 * Shows entries that contain every word, in any order, in their title, note, package or path. Thus
 * "detail 1001" finds posts by package and id. An empty text matches everything, since `every` is
 * true for an empty list.
 */
function filter(text: string): void {
  const words = text.toLowerCase().split(/\s+/).filter(Boolean)
  const isFolded = !words.length && !allPosts
  morePosts.hidden = !isFolded
  entries.forEach(({ element, title, note, path, package: packageName }, index) => {
    const all = `${title} ${note} ${packageName} ${path}`.toLowerCase()
    // Without a search, posts from the eleventh on are hidden until "All posts" is pressed. A
    // search looks through all of them.
    const isExtra = isFolded && index >= fewPosts && index < samples.posts.length
    element.hidden = isExtra || !words.every((word) => all.includes(word))
  })
  for (const section of Array.from(byId('places').children) as HTMLElement[]) {
    // The button for all posts isn't a link, so it can't keep a section without matches visible.
    section.hidden = !section.querySelector('a:not([hidden])')
  }
}

/** Adds the current choices (app, dark mode, …) to the links: a new tab must use them as well. */
export function refreshLinks(): void {
  // Only the addresses change; the elements stay, so the current search remains in effect.
  for (const { element, ...target } of entries) element.href = addressOf(target)
  showRecent()
}

export function showPlaces(): void {
  const posts = samples.posts.map(({ id, name, note, user }) =>
    addEntry({ title: name, package: 'detail', path: `/index?uuid=${id}`, user }, note ?? ''),
  )
  addGroup('帖子', 'Posts', [...posts, morePosts])
  for (const group of samples.groups) {
    const items = group.places.map((place) =>
      addEntry({ ...place, package: group.package }, place.note ?? '', place),
    )
    addGroup(group.title, group.english, items)
  }
  // These links and the desktop one aren't in `entries`, so searching doesn't hide them, and Enter
  // never opens them.
  const english = [
    englishLink('Hot', '/hot'),
    englishLink('Newspaper', '/newpaper/channel?pageType=1'),
    englishLink('My space', '/user?module=home'),
  ]
  addGroup('英文站', 'The English community, on an origin of its own', english)
  const pc = create('a', { href: `/next/detail/#/index?uuid=${samples.ids.post ?? ''}` })
  pc.append(create('b', {}, '电脑网站'), create('small', {}, '嵌着手机页面的网页'))
  addGroup('电脑', 'Desktop', [pc])

  search.oninput = () => filter(search.value)
  search.onkeydown = ({ key }) => {
    // Enter opens the first entry that the search left visible, in the order of the page.
    const first = entries.find(({ element }) => !element.hidden)
    if (key === 'Enter' && first) open(first)
  }
  // Folds the long list of posts right at the start.
  filter('')
  showRecent()
}
