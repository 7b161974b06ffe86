/*
 * Collects named time marks in one map and, outside production, prints them as a report.
 * `perfMarkRender` runs the whole sequence: a start mark, one after Vue has patched the DOM, one
 * in the next animation frame, and an end mark a frame later, which schedules the report. The
 * first mark of a name wins, so repeated calls leave the recorded times as they are.
 */
import { nextTick } from 'vue'
import { isProd } from '../env'
import { roundTo } from '../text/numbers'
import type { PerfMark } from './perfReport'

const perfMarks = new Map<string, PerfMark>()

/** `extra.markTime` is the time of an event that happened before this code ran. */
function readMarkTime(extra?: unknown): Pick<PerfMark, 'time' | 'extra'> {
  if (typeof extra !== 'object' || extra === null) return { time: performance.now(), extra: null }
  const { markTime, ...details } = extra as { markTime?: unknown }
  // A negative, infinite or non-numeric `markTime` is dropped, and the current time is used.
  const isValid = typeof markTime === 'number' && Number.isFinite(markTime) && markTime >= 0
  return { time: isValid ? roundTo(markTime) : performance.now(), extra: details }
}

export function perfMark(name: string, extra?: unknown): void {
  if (!perfMarks.has(name)) perfMarks.set(name, { name, ...readMarkTime(extra), type: 'mark' })
}

export function perfMarkEnd(name: string, extra?: unknown): void {
  const end = `${name}_END`
  if (perfMarks.has(end)) return
  const mark = readMarkTime(extra)
  const start = perfMarks.get(name)
  // A start at 120 and an end at 450 give 330. Without a start the duration is 0, which keeps the
  // mark out of the table of blocking points.
  const duration = start ? mark.time - start.time : 0
  perfMarks.set(end, { name: end, ...mark, type: 'end', duration })
}

export async function perfMarkRender(name: string): Promise<void> {
  perfMark(name)
  await nextTick()
  perfMark(`${name}_RenderDomPatch`)
  requestAnimationFrame(() => {
    perfMark(`${name}_RenderLayout`)
    requestAnimationFrame(() => {
      perfMarkEnd(name)
      schedulePerfReport()
    })
  })
}

let timer = 0
function schedulePerfReport(): void {
  if (isProd()) return
  window.clearTimeout(timer)
  // Taken before the delay, so that the two seconds of waiting don't count towards the total.
  const end = performance.now()
  timer = window.setTimeout(async () => {
    const { printPerfReport } = await import('./perfReport')
    printPerfReport([...perfMarks.values()], end)
  }, 2000)
}

/** Developers can call `__perfReport.print()` in the console. */
if (!isProd()) {
  import('./perfReport').then(({ getNavigationTiming, getResourceTiming }) => {
    const print = schedulePerfReport
    const report = { print, marksMap: perfMarks, getResourceTiming, getNavigationTiming }
    Object.assign(window, { __perfReport: report })
  })
}
