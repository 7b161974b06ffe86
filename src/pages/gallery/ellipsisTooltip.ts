/*
 * Provides a Vue directive that shortens labels too long for their space and shows their text in a
 * tooltip. On mounting and on each update it measures the label, truncates it if needed, and then
 * sets either the browser's `title` or mouse handlers. The handlers create a tooltip in the page's
 * body and remove it after a short delay. `labels` keeps the state of each label between updates,
 * and `visibleLabels` lists those whose tooltips must follow scrolling.
 */
import type { Directive } from 'vue'

export interface TooltipValue {
  /** Text of the tooltip. Without it, only labels that are cut off show their text in a tooltip. */
  title?: string
  position?: 'bottom'
  custClass?: string
  attrs?: Record<string, string>
  /** "title": the browser's own tooltip. */
  type?: 'title'
  disabled?: boolean
}

interface Label {
  value: TooltipValue
  tooltip?: HTMLElement
  timer: number
}

/**
 * In milliseconds: time for the pointer to cross the gap from the label to the tooltip, which then
 * cancels the removal.
 */
const HIDE_DELAY = 100
const GAP = 5
const COLON = /[:：]$/

const labels = new WeakMap<HTMLElement, Label>()
const visibleLabels = new Set<HTMLElement>()

const findLabel = (element: HTMLElement) =>
  element.querySelector<HTMLElement>('.ellipsis-label') ??
  element.querySelector<HTMLElement>('.el-form-item__label') ??
  element

/**
 * Measures a hidden copy that may grow to its full width on one line. The copy is placed beside
 * the label, so that it inherits the same styles. Differences up to half a pixel are ignored as
 * rounding.
 */
function isTextOverflowing(label: HTMLElement): boolean {
  const copy = label.cloneNode(true) as HTMLElement
  copy.style.cssText +=
    ';position:absolute;visibility:hidden;width:max-content;max-width:none;white-space:nowrap'
  label.after(copy)
  const width = copy.getBoundingClientRect().width
  copy.remove()
  return width > label.getBoundingClientRect().width + 0.5
}

function addSpan(label: HTMLElement, className: string, text: string): void {
  const span = document.createElement('span')
  span.className = className
  span.textContent = text
  label.append(span)
}

/** Shortens the label with an ellipsis, but keeps a colon at its end visible: "Long na…:". */
function truncate(label: HTMLElement): void {
  const text = label.textContent?.trim() ?? ''
  if (!COLON.test(text)) {
    label.classList.add('v-ellipsis')
    return
  }
  // Spans from an earlier truncation are left out, or each update would add another pair. Other
  // child elements are kept and put back before the new spans.
  const others = Array.from(label.children).filter(
    ({ classList }) =>
      !classList.contains('v-ellipsis') && !classList.contains('v-ellipsis-suffix'),
  )
  label.textContent = ''
  label.style.display = 'flex'
  label.append(...others)
  addSpan(label, 'v-ellipsis', text.slice(0, -1))
  addSpan(label, 'v-ellipsis-suffix', text.slice(-1))
}

function tooltipText(label: HTMLElement, { title }: TooltipValue): string {
  if (title) return title
  // Works on a copy, because parts marked as hidden must stay in the label itself.
  const copy = label.cloneNode(true) as HTMLElement
  for (const hidden of Array.from(copy.querySelectorAll('.ellipsis-hidden'))) hidden.remove()
  return (copy.textContent ?? '').trim().replace(COLON, '')
}

function positionTooltip(label: HTMLElement): void {
  const { tooltip, value } = labels.get(label) ?? {}
  if (!tooltip) return
  const box = label.getBoundingClientRect()
  // With a label 20px from the top and a tooltip 30px high, this gives 20 - 30 - 5 = -15, so the
  // tooltip moves below.
  const above = box.top - tooltip.offsetHeight - GAP
  const isBelow = above < 0 || value?.position === 'bottom'
  tooltip.classList.toggle('ellipsis-top', !isBelow)
  tooltip.classList.toggle('ellipsis-bottom', isBelow)
  tooltip.style.left = `${Math.max(0, box.left + box.width / 2 - tooltip.offsetWidth / 2)}px`
  tooltip.style.top = `${isBelow ? box.bottom + GAP : above}px`
}

const repositionEllipsisTooltips = () => visibleLabels.forEach(positionTooltip)

function remove(label: HTMLElement): void {
  const state = labels.get(label)
  state?.tooltip?.remove()
  if (state) state.tooltip = undefined
  visibleLabels.delete(label)
  // One listener serves all tooltips, so it goes only with the last one. The `true` must match the
  // registration, or nothing is removed.
  if (!visibleLabels.size) window.removeEventListener('scroll', repositionEllipsisTooltips, true)
}

function hide(label: HTMLElement): void {
  const state = labels.get(label)
  if (state) state.timer = window.setTimeout(() => remove(label), HIDE_DELAY)
}

function show(label: HTMLElement): void {
  const state = labels.get(label)
  if (!state) return
  window.clearTimeout(state.timer)
  // The pointer came back before the delay was over: the open tooltip stays.
  if (state.tooltip) return
  const { custClass = '', attrs = {} } = state.value
  const tooltip = document.createElement('div')
  tooltip.className = `ellipsis-tooltip ${custClass}`
  tooltip.textContent = tooltipText(label, state.value)
  for (const [name, value] of Object.entries(attrs)) tooltip.setAttribute(name, value)
  tooltip.onmouseenter = () => window.clearTimeout(state.timer)
  tooltip.onmouseleave = () => hide(label)
  document.body.append(tooltip)
  state.tooltip = tooltip
  visibleLabels.add(label)
  // Capturing: pages scroll in an inner element, whose scroll events do not bubble.
  window.addEventListener('scroll', repositionEllipsisTooltips, true)
  positionTooltip(label)
}

function applyEllipsisTooltip(element: HTMLElement, value?: TooltipValue | null): void {
  if (!value || value.disabled) return
  const label = findLabel(element)
  // `truncate` sets the class again if the text is still too long.
  label.classList.remove('v-ellipsis')
  const isCut = isTextOverflowing(label)
  if (!isCut && !value.title) {
    label.onmouseenter = null
    return
  }
  if (isCut) truncate(label)
  if (value.type === 'title') {
    label.title = tooltipText(label, value)
    return
  }
  // Keeps the timer and an open tooltip from before the update; only `value` is replaced.
  labels.set(label, { timer: 0, ...labels.get(label), value })
  label.onmouseenter = () => show(label)
  label.onmouseleave = () => hide(label)
}

export const ellipsisTooltipDirective: Directive<HTMLElement, TooltipValue | undefined> = {
  mounted: (element, { value }) => applyEllipsisTooltip(element, value),
  updated: (element, { value }) => applyEllipsisTooltip(element, value),
  beforeUnmount(element) {
    const label = findLabel(element)
    label.onmouseenter = null
    // The tooltip is in the body, so Vue doesn't remove it together with the element.
    hide(label)
  },
}
