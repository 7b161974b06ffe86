/*
 * Turns the collected marks and the browser's own timing entries into console tables.
 * `printPerfReport` computes the total time first, because the table of blocking points needs it
 * for percentages, then prints the timeline and the slowest scripts and style sheets. The
 * functions that read resource and navigation timing return plain data and can be used on their
 * own. Printing stops in production, but reading the timing does not.
 */
import { isProd, PACKAGENAME } from '../env'
import { roundTo } from '../text/numbers'

/**
 * One entry of the mark map. The name of an end mark carries the suffix `_END`, so it never
 * replaces its start.
 */
export interface PerfMark {
  name: string
  /** Milliseconds since the navigation started. */
  time: number
  extra: Record<string, unknown> | null
  type: 'mark' | 'end'
  /**
   * Set on end marks only, and 0 if no start mark was found.
   */
  duration?: number
}

type Row = Record<string, string | number | null>

const log = (...values: unknown[]) => {
  if (!isProd()) console.log(...values)
}

/**
 * `console.table` doesn't go through `log`, so production needs its own check here. An empty table
 * is skipped together with its title.
 */
function logPerfTable(rows: Row[], title: string): void {
  if (isProd() || !rows.length) return
  log(`\n%c--- ${title}---`, 'color: #0066cc; font-weight: bold;')
  console.table(rows)
}

/**
 * `extra` must be serializable: a circular object or a BigInt would throw here and stop the
 * report.
 */
const details = (extra: PerfMark['extra']): string => (extra ? JSON.stringify(extra) : '-')

function printBlockingPoints(marks: PerfMark[], total: number): void {
  // The filter leaves only end marks with a measured time and returns a new array, so sorting it
  // doesn't reorder `marks`. A duration of 330 in a total of 1500 gives 22.0%. Spans may overlap,
  // so the shares can add up to more than 100%.
  const rows = marks
    .filter((mark) => (mark.duration ?? 0) > 0)
    .sort((a, b) => b.duration! - a.duration!)
    .map(({ type, name, duration = 0, extra }) => ({
      type,
      节点: name,
      耗时: roundTo(duration),
      占比: total ? `${((duration / total) * 100).toFixed(1)}%` : '0%',
      extra: details(extra),
    }))
  logPerfTable(rows, '阻塞点(按耗时降序)')
}

function printMarkTimeline(marks: PerfMark[]): void {
  // Sorts a copy, as `sort` would otherwise reorder the caller's array.
  const rows = [...marks]
    .sort((a, b) => a.time - b.time)
    .map(({ type, name, time, duration, extra }) => ({
      type,
      节点: name,
      时间点: roundTo(time),
      耗时: type === 'end' ? roundTo(duration ?? 0) : null,
      extra: details(extra),
    }))
  logPerfTable(rows, '各节点时间线（按时间排序）')
}

interface Resource {
  name: string
  duration: number
  /** Kilobytes. */
  size: number
  start: number
  initiatorType: string
}

/**
 * Rounds to whole kilobytes: 1536 bytes give 2, and 400 bytes give 0.
 */
const kilobytes = (bytes: number): number => (bytes > 0 ? Math.round(bytes / 1024) : 0)

/**
 * The first matching test wins, so the order matters: a `.js` file requested with `fetch` counts
 * as `js`. The last test accepts everything and must stay at the end. Names are full URLs, so one
 * with a query, such as `a.js?v=1`, fails the test of its ending and depends on its initiator.
 */
const groupTests: [string, (name: string, initiator: string) => boolean][] = [
  ['js', (name, by) => by === 'script' || name.endsWith('.js')],
  ['css', (name, by) => by === 'css' || name.endsWith('.css')],
  ['img', (name, by) => by === 'img' || /\.(png|jpe?g|gif|svg|webp)$/.test(name)],
  ['fetch', (_, by) => by === 'fetch' || by === 'xmlhttprequest'],
  ['other', () => true],
]

export function getResourceTiming(): Record<string, Resource[]> {
  // Needs a key for each group named in `groupTests`, or the `push` below would fail.
  const groups: Record<string, Resource[]> = { js: [], css: [], img: [], fetch: [], other: [] }
  try {
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    for (const entry of entries) {
      // `find` can't return undefined here because of the catch-all test.
      const [group] = groupTests.find(([, test]) => test(entry.name, entry.initiatorType))!
      groups[group].push({
        name: entry.name,
        duration: Math.round(entry.duration),
        size: kilobytes(entry.transferSize),
        start: Math.round(entry.startTime),
        initiatorType: entry.initiatorType,
      })
    }
  } catch (error) {
    log(error)
  }
  // Slowest first; `printTopResources` relies on this order when it takes the first rows.
  for (const group of Object.values(groups)) group.sort((a, b) => b.duration - a.duration)
  return groups
}

function printTopResources(count = 5): void {
  const { js, css } = getResourceTiming()
  const rows = (group: Resource[]) =>
    group
      .slice(0, count)
      .map(({ name, duration, size }) => ({ 资源: name, 耗时: `${duration}ms`, 大小: `${size}KB` }))
  logPerfTable(rows(js), 'JS资源TOP（按耗时降序）')
  logPerfTable(rows(css), ' CSS资源TOP（按耗时降序）')
}

/**
 * Returns null if the browser has no navigation entry or reading it fails. Call it after the load
 * event has ended: times of phases that are not reached yet are still 0.
 */
export function getNavigationTiming(): Row | null {
  try {
    const [t] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
    if (!t) return null
    // Gives 0 if the browser has recorded no such paint, for example in a page that was never
    // visible.
    const paint = (name: string) =>
      roundTo(performance.getEntriesByName(name, 'paint')[0]?.startTime ?? 0)
    const size = (bytes: number) => `${kilobytes(bytes)}KB`
    // Most times are differences between two moments of the navigation entry, in milliseconds.
    // `secureConnectionStart` is 0 without a new TLS handshake, hence the check. The compression
    // rate is the share saved: 25 KB encoded for 100 KB decoded gives 75%.
    return {
      重定向: roundTo(Math.max(t.redirectEnd - t.redirectStart, 0)),
      重定向次数: t.redirectCount || 0,
      DNS查找: roundTo(t.domainLookupEnd - t.domainLookupStart),
      TCP连接: roundTo(t.connectEnd - t.connectStart),
      SSL握手: t.secureConnectionStart > 0 ? roundTo(t.connectEnd - t.secureConnectionStart) : 0,
      请求发送: roundTo(t.responseStart - t.requestStart),
      TTFB首字节: roundTo(t.responseStart - t.requestStart),
      内容下载: roundTo(t.responseEnd - t.responseStart),
      请求响应总耗时: roundTo(t.responseEnd - t.requestStart),
      DOM解析: roundTo(t.domInteractive - t.responseEnd),
      DOM内容加载: roundTo(t.domContentLoadedEventEnd - t.domContentLoadedEventStart),
      DOM完成: roundTo(t.domComplete - t.domInteractive),
      Load事件: roundTo(t.loadEventEnd - t.loadEventStart),
      白屏时间: roundTo(t.responseEnd - t.startTime),
      首次绘制FP: paint('first-paint'),
      首次内容绘制FCP: paint('first-contentful-paint'),
      DOM可交互: roundTo(t.domInteractive),
      DOM完成时间: roundTo(t.domComplete),
      总加载: roundTo(t.loadEventEnd - t.startTime),
      传输大小: size(t.transferSize),
      编码大小: size(t.encodedBodySize),
      解码大小: size(t.decodedBodySize),
      协议: t.nextHopProtocol || 'unknown',
      是否缓存: t.transferSize === 0 ? '是(缓存命中)' : '否',
      传输压缩率:
        t.decodedBodySize > 0
          ? `${Math.round((1 - t.encodedBodySize / t.decodedBodySize) * 100)}%`
          : 'N/A',
    }
  } catch (error) {
    log(error)
    return null
  }
}

export function printPerfReport(marks: PerfMark[], end = performance.now()): void {
  // Without this exit, `Math.min` of no values would give Infinity and a senseless total.
  if (!marks.length) {
    log('%c暂无性能打点数据', 'color: #cc0000; font-weight: bold;')
    return
  }
  // Counts from the earliest mark, not from the start of the navigation: marks at 200 and 900 with
  // an `end` of 1700 give 1500.
  const total = roundTo(end - Math.min(...marks.map((mark) => mark.time)))
  log(
    `%c========== 性能报告 [${PACKAGENAME}] ==========`,
    'color: #ff6600; font-size: 16px; font-weight: bold;',
  )
  log(`%c总耗时: ${total}ms`, 'color: #ff0000; font-size: 14px; font-weight: bold;')
  printBlockingPoints(marks, total)
  printMarkTimeline(marks)
  printTopResources(5)
}
