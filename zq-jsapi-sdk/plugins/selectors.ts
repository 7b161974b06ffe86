/*
 * Decides whether a clicked element belongs to a configured group, and describes an element by a
 * readable name and a CSS path. Group matching and the path both walk from the element up to the
 * root. If one of these walks throws, the error is logged and the caller gets no hit or no path.
 */
import { sdkLog } from '../log'

/** A selector is a tag name with any number of conditions: `button[class=primary][type=submit]`. */
export function matched(element: Element, selector: string): boolean {
  if (!selector?.trim()) return false
  // Splitting at both brackets leaves empty strings between conditions, which are filtered out
  // below: 'button[class=primary][type=submit]' gives 'button', 'class=primary', '',
  // 'type=submit', ''.
  const [tag, ...conditions] = selector.split(/[[\]]/)
  if (element.tagName.toLowerCase() !== tag) return false
  return conditions
    .filter((condition) => condition.trim())
    .every((condition) => {
      const [name, value] = condition.replace(/\\"/g, '').split('=')
      // A part of the attribute is enough, so class=primary also matches 'btn primary'. A missing
      // attribute fails the condition.
      return Boolean(element.getAttribute(name)?.includes(value))
    })
}

/** Finds the first group with a selector that matches the element or one of its parents. */
export function isHitBySelectors(
  element: Element,
  groups: Record<string, string[]>,
): { isHit: boolean; clickType?: string } {
  try {
    // The nearest element wins over its parents. On the same element, the first matching group in
    // key order wins.
    for (let at: Element | null = element; at; at = at.parentElement) {
      const current = at
      const clickType = Object.keys(groups).find(
        (key) =>
          Array.isArray(groups[key]) && groups[key].some((selector) => matched(current, selector)),
      )
      if (clickType !== undefined) return { isHit: true, clickType }
    }
  } catch (error) {
    sdkLog.error(error)
  }
  return { isHit: false }
}

export function getNameByDom(element: Element): string {
  const { title, textContent, type, value, href } = element as HTMLElement & {
    type?: string
    value?: string
    href?: string
  }
  const name = element.getAttribute('oxm_label') || title || textContent
  if (name) return name
  // The value of a password field must not end up in the name.
  if (element.localName === 'input') return type === 'password' ? '' : (value ?? '')
  return element.localName === 'a' ? (href ?? '') : ''
}

export function getCssSelector(element: Element): string | undefined {
  try {
    const steps: string[] = []
    for (let at: Element | null = element; at; at = at.parentElement) {
      const tag = at.tagName.toLowerCase()
      // Ids with this prefix are generated and differ on each load.
      if (at.id && !at.id.startsWith('el-')) {
        steps.unshift(`${tag}#${at.id}`)
        break
      }
      let position = 1
      // Counts the earlier siblings with the same tag, as nth-of-type does, starting at 1.
      for (let other = at.previousElementSibling; other; other = other.previousElementSibling)
        if (other.tagName === at.tagName) position++
      steps.unshift(position > 1 ? `${tag}:nth-of-type(${position})` : tag)
    }
    return steps.join(' > ')
  } catch (error) {
    sdkLog.error(error)
  }
}
