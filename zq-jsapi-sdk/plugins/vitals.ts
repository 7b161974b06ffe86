/*
 * Measures the web vitals from browser entries and passes each value to a callback. All collectors
 * share one record of when the page was hidden, which drops values from after that moment, and two
 * lists of functions to run when the page is hidden or restored from the back/forward cache. FCP,
 * FID and TTFB report once per load, LCP when it is final, and CLS and INP again whenever their
 * value has changed. A restored page counts as a new visit, so collectors start over or measure
 * anew.
 */
import { highResNow } from '../clock'
import { type Entry, navigationEntry, observeEntries, whenPageLoaded } from '../entries'

type Report = (value: number) => void

/**
 * Undefined until the first collector starts, then infinite for as long as the page has been
 * visible throughout.
 */
let hiddenSince: number | undefined
const whenHidden: (() => void)[] = []
const whenRestored: ((event: PageTransitionEvent) => void)[] = []

/** Notes when the page was hidden: later values don't describe what the user saw. */
function watchVisibility(): void {
  // Each collector calls this, but the listeners must be added just once, or the functions in the
  // lists would run several times.
  if (hiddenSince !== undefined) return
  hiddenSince = document.visibilityState === 'hidden' ? 0 : Number.POSITIVE_INFINITY
  const hide = (event: Event) => {
    if (event.type !== 'pagehide' && document.visibilityState !== 'hidden') return
    // Keeps the earliest time, so showing the page again doesn't make later values count. These
    // functions can run on each hiding and must cope with that.
    hiddenSince = Math.min(hiddenSince!, event.timeStamp)
    for (const run of whenHidden) run()
  }
  window.addEventListener('visibilitychange', hide, true)
  window.addEventListener('pagehide', hide, true)
  window.addEventListener(
    'pageshow',
    (event) => {
      // An ordinary load also fires pageshow, but without persisted, and must not reset anything.
      if (!event.persisted) return
      hiddenSince = Number.POSITIVE_INFINITY
      for (const run of whenRestored) run(event)
    },
    true,
  )
}

/**
 * A prerendered page starts loading before the user opens it, so times are counted from its
 * activation. It is 0 for other pages.
 */
const activationStart = () => Number(navigationEntry()?.activationStart ?? 0)

/**
 * Browsers report no paint when they restore a page from the back/forward cache. This reports the
 * start of the second frame instead: by then, the first one has been painted.
 */
function whenPaintedAgain(report: Report): void {
  whenRestored.push((event) =>
    requestAnimationFrame(() =>
      requestAnimationFrame(() => report(highResNow() - event.timeStamp)),
    ),
  )
}

export function onFCP(report: Report): void {
  watchVisibility()
  const observer = observeEntries('paint', (entries) => {
    const paint = entries.find(({ name }) => name === 'first-contentful-paint')
    if (!paint) return
    observer?.disconnect()
    if (paint.startTime < hiddenSince!) report(Math.max(0, paint.startTime - activationStart()))
  })
  whenPaintedAgain(report)
}

export function onLCP(report: Report): void {
  watchVisibility()
  let latest: number | undefined
  const take = (entries: Entry[]) => {
    // Entries come in growing size, so the last one before hiding replaces the earlier ones: 300
    // and then 450 give 450.
    for (const { startTime } of entries)
      if (startTime < hiddenSince!) latest = Math.max(0, startTime - activationStart())
  }
  const observer = observeEntries('largest-contentful-paint', take)
  if (!observer) return
  let isFinal = false
  const finish = () => {
    // Both an input and hiding the page can end the measurement, and the value must be reported
    // once.
    if (isFinal) return
    isFinal = true
    // Fetches entries that the observer hasn't delivered yet, since disconnecting would discard
    // them.
    take(observer.takeRecords() as unknown as Entry[])
    observer.disconnect()
    if (latest !== undefined) report(latest)
  }
  // The largest element only counts until the first input, which may change the page.
  for (const type of ['keydown', 'click'])
    window.addEventListener(type, () => window.setTimeout(finish, 0), { capture: true, once: true })
  whenHidden.push(finish)
  whenPaintedAgain(report)
}

type Shift = Entry & { value: number; hadRecentInput: boolean }

export function onCLS(report: Report): void {
  watchVisibility()
  let largest = 0
  let sum = 0
  let first = 0
  let last = 0
  const take = (entries: Entry[]) => {
    for (const { hadRecentInput, value, startTime } of entries as Shift[]) {
      if (hadRecentInput) continue
      // A shift joins the group if it comes less than 1 second after the last shift and less than
      // 5 seconds after the group's first. A sum of 0 means that there is no group yet.
      const joins = sum && startTime - last < 1000 && startTime - first < 5000
      if (!joins) first = startTime
      sum = joins ? sum + value : value
      last = startTime
      largest = Math.max(largest, sum)
    }
  }
  const observer = observeEntries('layout-shift', take)
  if (!observer) return
  let reported: number | undefined
  whenHidden.push(() => {
    take(observer.takeRecords() as unknown as Entry[])
    // The page can be hidden many times, so an unchanged value isn't repeated. The first time,
    // even 0 is reported.
    if (largest === reported) return
    reported = largest
    report(largest)
  })
  whenRestored.push(() => {
    // A sum of 0 makes the next shift open a new group, so none joins one from before the
    // restoration.
    largest = sum = 0
    reported = undefined
  })
}

type Input = Entry & { processingStart: number; interactionId?: number }

export function onFID(report: Report): void {
  watchVisibility()
  const observer = observeEntries('first-input', (entries) => {
    const [input] = entries as Input[]
    if (!input) return
    observer?.disconnect()
    if (input.startTime < hiddenSince!) report(input.processingStart - input.startTime)
  })
  // Browsers don't report the first input after the page was restored from the cache: measure it.
  whenRestored.push(() => {
    const types = ['pointerdown', 'keydown', 'mousedown']
    // Whichever event comes first removes all three listeners, so one press isn't measured twice.
    const measure = (event: Event) => {
      for (const type of types) window.removeEventListener(type, measure, true)
      report(Math.max(0, highResNow() - event.timeStamp))
    }
    for (const type of types) window.addEventListener(type, measure, true)
  })
}

export function onTTFB(report: Report): void {
  watchVisibility()
  whenPageLoaded().then(() => {
    const start = Number(navigationEntry()?.responseStart)
    // A missing value becomes NaN, which fails this test just as 0 does.
    if (start > 0) report(Math.max(0, start - activationStart()))
  })
  // A restored page needs no response from the server, so its time is 0.
  whenRestored.push(() => report(0))
}

const SHORTEST_EVENT = 40
const MOST_INTERACTIONS = 10

export function onINP(report: Report): void {
  watchVisibility()
  let slowest: { id: number; duration: number }[] = []
  const ids = new Set<number>()
  let lastReported = 0
  const take = (entries: Entry[]) => {
    for (const { interactionId: id, duration } of entries as Input[]) {
      if (!id) continue
      // Counts distinct interactions, including those that later drop out of the list of the
      // slowest.
      ids.add(id)
      const known = slowest.find((interaction) => interaction.id === id)
      // One interaction can cause several events, such as pointerdown and click. Its longest one
      // counts.
      if (known) known.duration = Math.max(known.duration, duration)
      else slowest.push({ id, duration })
    }
    slowest = slowest.sort((a, b) => b.duration - a.duration).slice(0, MOST_INTERACTIONS)
    // Ignore one outlier for every fifty interactions.
    const typical = slowest[Math.min(slowest.length - 1, Math.floor(ids.size / 50))]
    // Reports only increases, so a later, lower value doesn't replace what was reported.
    if (!typical || typical.duration <= lastReported) return
    lastReported = typical.duration
    report(lastReported)
  }
  observeEntries('event', take, { durationThreshold: SHORTEST_EVENT })
  // The first input is delivered even if it is shorter than the threshold, so a quick first
  // interaction counts too. Without interaction ids, its entries would be skipped anyway.
  if ('PerformanceEventTiming' in window && 'interactionId' in PerformanceEventTiming.prototype)
    observeEntries('first-input', take)
  // The reported value has to be reset too, or a restored page would stay silent until it got
  // slower than before.
  whenRestored.push(() => {
    slowest = []
    ids.clear()
    lastReported = 0
  })
}
