import { nextTick } from 'vue'
import { isProd } from '../env'
import { roundTo } from '../text/numbers'
import type { PerfMark } from './perfReport'

const perfMarks = new Map<string, PerfMark>()

/** Details may name the moment themselves as `markTime`, for what happened before this code ran. */
function readMarkTime(extra?: unknown): Pick<PerfMark, 'time' | 'extra'> {
  if (typeof extra !== 'object' || extra === null) return { time: performance.now(), extra: null }
  const { markTime, ...details } = extra as { markTime?: unknown }
  const given = typeof markTime === 'number' && Number.isFinite(markTime) && markTime >= 0
  return { time: given ? roundTo(markTime) : performance.now(), extra: details }
}

/** The first moment counts: a name that is marked again keeps its time. */
export function perfMark(name: string, extra?: unknown): void {
  if (!perfMarks.has(name)) perfMarks.set(name, { name, ...readMarkTime(extra), type: 'mark' })
}

export function perfMarkEnd(name: string, extra?: unknown): void {
  const end = `${name}_END`
  if (perfMarks.has(end)) return
  const mark = readMarkTime(extra)
  const start = perfMarks.get(name)
  const duration = start ? mark.time - start.time : 0
  perfMarks.set(end, { name: end, ...mark, type: 'end', duration })
}

/** Marks what a render costs: patching the document, then laying it out. */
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

let pending = 0
/** Prints the report 2 s later; the last call gives its end. */
function schedulePerfReport(): void {
  if (isProd()) return
  window.clearTimeout(pending)
  const end = performance.now()
  pending = window.setTimeout(async () => {
    const { printPerfReport } = await import('./perfReport')
    printPerfReport([...perfMarks.values()], end)
  }, 2000)
}

/** For developers who want to look at the times by hand. */
if (!isProd()) {
  import('./perfReport').then(({ getNavigationTiming, getResourceTiming }) => {
    const print = schedulePerfReport
    const report = { print, marksMap: perfMarks, getResourceTiming, getNavigationTiming }
    Object.assign(window, { __perfReport: report })
  })
}
