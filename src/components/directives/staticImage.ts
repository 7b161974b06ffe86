/*
 * Shows a picture from the static base URL, as the `src` of an image element or as the background
 * of another one. Without `deep`, the value is the path for the element itself. With it, an object
 * gives the path and the selectors of descendants, and `all` widens the choice from the first
 * match to every match.
 */
import type { DirectiveBinding, ObjectDirective } from 'vue'
import { getStaticBaseUrl } from '../../core/env'

type Value = string | { path?: string; selectors?: string } | null | undefined
type Modifier = 'deep' | 'all'

/** Read once: if the surrounding app changed the base URL later, all pictures would load again. */
const base = `${getStaticBaseUrl()}/`

function findTargets(el: HTMLElement, selectors: string, all?: boolean): HTMLElement[] {
  const found = [...el.querySelectorAll<HTMLElement>(selectors)]
  return all ? found : found.slice(0, 1)
}

function applyStaticImage(
  el: HTMLElement,
  { value, modifiers }: DirectiveBinding<Value, Modifier>,
): void {
  if (!value) return
  let path = value
  let targets = [el]
  if (modifiers.deep) {
    if (typeof value !== 'object' || !value.path || !value.selectors) return
    path = value.path
    targets = findTargets(el, value.selectors, modifiers.all)
  }
  // An object without the `deep` modifier ends here.
  if (typeof path !== 'string') return
  const url = base + path
  for (const target of targets) {
    if (target instanceof HTMLImageElement) target.src = url
    else target.style.backgroundImage = `url(${JSON.stringify(url)})`
  }
}

export const staticDirective: ObjectDirective<HTMLElement, Value, Modifier> = {
  mounted: applyStaticImage,
  updated: applyStaticImage,
}
