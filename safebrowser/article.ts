/*
 * Collects what a shared article needs: a description, a picture and a title. Descriptions come
 * from meta tags, and so does the picture if a tag names one; otherwise `findThumbnail` searches
 * the page with the given test. Titles come from headings with known classes, tried in a fixed
 * order.
 */
import { pageImages } from './images'

type Fits = (image: HTMLImageElement) => boolean

export const metaContents = (name: string): string[] =>
  Array.from(document.getElementsByTagName('meta'))
    .filter((meta) => meta.getAttribute('name') === name)
    .map((meta) => meta.getAttribute('content') ?? '')

const last = (texts: string[]): string => texts[texts.length - 1] ?? ''

export const lastDescription = (): string => last(metaContents('description').filter(Boolean))

export const longestDescription = (): string =>
  metaContents('description').reduce((best, text) => (text.length > best.length ? text : best), '')

/**
 * A picture of 290 × 100 passes here with a ratio of 2.9, but fails `isWideAndLarge`, which needs
 * a height of at least 145.
 */
export const isWide: Fits = ({ width, height }) => width > height && width / height < 3
export const isWideAndLarge: Fits = ({ width, height }) =>
  width > 50 && width > height && height >= width / 2
export const isShown: Fits = (image) => image.offsetParent !== null

export function findThumbnail(fits: Fits): string {
  // Contents of up to five characters don't count as an address.
  const thumbnail = last(metaContents('thumbnail').filter((content) => content.length > 5))
  if (thumbnail) return thumbnail
  let source = ''
  let widest = 0
  for (const image of pageImages()) {
    // `<=` keeps the first of several pictures with the same width.
    if (image.width <= widest || !image.src.includes('http') || !fits(image)) continue
    widest = image.width
    source = image.src
  }
  return source
}

const ofClass = (tag: string, ...names: string[]): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>(tag)).filter((element) =>
    names.includes(element.getAttribute('class') ?? ''),
  )

// biome-ignore lint/performance/useDomNodeTextContent: titles need the visible text with its line breaks.
const shownText = (element: HTMLElement | null): string => element?.innerText ?? ''
const onOneLine = (text: string): string => text.trim().replace('\n', '')

/** Finds the titles of articles on some popular sites by the CSS classes of these sites. */
const siteTitles = () => ({
  main: last(
    ofClass('h1', 'article__title', 'jsx-968600005 title')
      .map((heading) => heading.innerHTML)
      .filter(Boolean),
  ),
  second: ofClass('h2', 'rich_media_title')
    .map((heading) => heading.innerHTML)
    .filter(Boolean)
    .map((text) => text.trim()),
  third: ofClass('span', '_1PgoakIM6yoElVvNmFVyaK').map(shownText).filter(Boolean).map(onOneLine),
})

export function firstTitle(): string {
  const { main, second, third } = siteTitles()
  return main || second.find(Boolean) || third.find(Boolean) || ''
}

/**
 * Unlike `firstTitle`, prefers the last match among several and falls back to the element with the
 * id `title`.
 */
export function lastTitle(): string {
  const { main, second, third } = siteTitles()
  return (
    main || last(second) || last(third) || onOneLine(shownText(document.getElementById('title')))
  )
}
