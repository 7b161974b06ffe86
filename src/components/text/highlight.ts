import type { HLJSApi } from 'highlight.js'
import type { Directive, Plugin } from 'vue'
import { isProd } from '../../core/env'
import { nextPaint } from '../../core/page/timing'

let highlighter: Promise<HLJSApi> | undefined

/** Colours one code element in place; the highlighter loads with the first one. */
export async function highlightCodeBlock(code: HTMLElement): Promise<void> {
  // Elements other than spans: the author's own markup, which the highlighter would throw away.
  if (Array.from(code.children).some((child) => child.tagName !== 'SPAN')) return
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
