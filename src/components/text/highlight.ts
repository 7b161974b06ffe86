import type { HLJSApi } from 'highlight.js'
import type { Directive, Plugin } from 'vue'
import { isProd } from '../../core/env'
import { nextPaint } from '../../core/page/timing'
import { observeIntersection } from '../observeIntersection'

/** The highlighter weighs half as much as the whole program: it waits for a reader who gets there. */
const comesIntoView = (element: Element) =>
  new Promise<void>((resolve) => {
    observeIntersection(element, ({ isIntersecting }, observer) => {
      if (!isIntersecting) return
      observer.disconnect()
      resolve()
    })
  })

let highlighter: Promise<HLJSApi> | undefined

/** Colours one code element in place; the highlighter loads with the first one. */
export async function highlightCodeBlock(code: HTMLElement): Promise<void> {
  // Elements other than spans: the author's own markup, which the highlighter would throw away.
  if (Array.from(code.children).some((child) => child.tagName !== 'SPAN')) return
  await comesIntoView(code)
  try {
    highlighter ??= nextPaint().then(async () => (await import('./highlighter')).default)
    const { highlightElement } = await highlighter
    if (!code.dataset.highlighted) highlightElement(code)
  } catch (error) {
    highlighter = undefined
    if (!isProd()) console.error(error)
  }
}

const highlightAll = (element: HTMLElement): void => {
  for (const code of Array.from(element.querySelectorAll<HTMLElement>('pre code'))) {
    void highlightCodeBlock(code)
  }
}

export const highlightDirective: Directive<HTMLElement> = {
  mounted: highlightAll,
  updated: highlightAll,
}

export const highlightPlugin: Plugin = {
  install: (app) => app.directive('highlight', highlightDirective),
}
