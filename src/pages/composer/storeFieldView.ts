import type { Composer } from './composer'
import type { FieldView } from './types'

/**
 * Ignores the null that Vue passes when a field's component is removed: if the user leaves the page
 * while the post is being sent, the field's value is still needed.
 */
export function storeFieldView({ fieldViews }: Composer, key: string, view: unknown): void {
  if (view && fieldViews.get(key) !== view) fieldViews.set(key, view as FieldView)
}
