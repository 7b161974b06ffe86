/*
 * Highlights code blocks once they come into view, through a directive that the plugin registers
 * as `highlight`. Each mount and update starts a run for every block in the element. A run waits
 * until its block is visible, then for the library, whose promise all blocks share, and skips
 * blocks that are already marked as highlighted.
 */
import type { HLJSApi } from 'highlight.js'
import type { Directive, Plugin } from 'vue'
import { isProd } from '../../core/env'
import { nextPaint } from '../../core/page/timing'
import { retryUntilLoaded } from '../../core/retry/retryUntilLoaded'
import { observeIntersection } from '../observeIntersection'

/** The highlighter is a large library: load it only when code is visible. */
const waitUntilVisible = (element: Element) =>
  new Promise<void>((resolve) => {
    observeIntersection(element, ({ isIntersecting }, observer) => {
      if (!isIntersecting) return
      observer.disconnect()
      resolve()
    })
  })

/**
 * Set by the first visible block, so that blocks which appear together do not each start loading.
 */
let highlighter: Promise<HLJSApi> | undefined
async function loadHighlighter(): Promise<HLJSApi> {
  await nextPaint()
  return (await retryUntilLoaded(() => import('./highlighter'))).default
}

export async function highlightCodeBlock(code: HTMLElement): Promise<void> {
  // The highlighter removes all markup: skip code with more than spans, which only add styles.
  if (Array.from(code.children).some((child) => child.tagName !== 'SPAN')) return
  await waitUntilVisible(code)
  highlighter ??= loadHighlighter()
  const { highlightElement } = await highlighter
  try {
    // Checked only after the waiting, since an update may have started another run for the same
    // block, which finished first.
    if (!code.dataset.highlighted) highlightElement(code)
  } catch (error) {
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
