import type { Composer } from './composer'
import type { FieldView } from './types'

/** Vue sets a component's `ref` on each rendering. Storing it again would check all fields again. */
export function rememberView({ fieldViews }: Composer, key: string, view: unknown): void {
  if (view && fieldViews.get(key) !== view) fieldViews.set(key, view as FieldView)
}
