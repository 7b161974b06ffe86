import type { Composer } from './composer'
import type { FieldView } from './types'

/**
 * For the `ref` of a field's component. Vue takes the reference away and gives it back at each
 * rendering; only a new component counts, or every rendering would start the checks again.
 */
export function rememberView({ fieldViews }: Composer, key: string, view: unknown): void {
  if (view && fieldViews.get(key) !== view) fieldViews.set(key, view as FieldView)
}
