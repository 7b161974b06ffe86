/*
 * Keeps the list of features still marked as new. Stored ids are added at the start, the app can
 * replace the list later, and consuming a feature removes it and tells the app.
 */
import { host } from '#host'
import { NewFeature, NewFeatureId } from '../env'
import { emitBusNewFeature } from '../host/appBus'
import { newFeatureList } from '../state/display'

const { DARK_MODE } = NewFeature

export async function loadNewFeatures(): Promise<void> {
  const read = await host.getAppStorage('qz_app_new_feature_data')
  host.logInfo('catch_newFeature', read)
  if (read.ok) addNewFeatures(read.value)
}

/** The app uses its own id for dark mode. */
export function addNewFeatures(ids: unknown): void {
  if (!Array.isArray(ids)) return
  const names = ids.map((id) => (id === NewFeatureId.DARK_MODE ? DARK_MODE : id))
  // Duplicates are kept, and consumeNewFeature removes one entry at a time.
  newFeatureList.value = [...newFeatureList.value, ...names]
}

export const hasNewFeature = (feature: string): boolean => newFeatureList.value.includes(feature)

/** Removes the "new" mark of a feature here and, through the app, on all other pages. */
export function consumeNewFeature(feature: string): void {
  host.logInfo('getNewFeatureArr', { feature, list: newFeatureList.value })
  const name = feature === NewFeatureId.DARK_MODE ? DARK_MODE : feature
  // Look for the id as given, too: lists from onAppNewFeatures are not translated.
  const place = newFeatureList.value.findIndex((known) => known === name || known === feature)
  // Without an entry there is no change to announce, so no event is sent.
  if (place < 0) return
  newFeatureList.value = newFeatureList.value.filter((_, index) => index !== place)
  emitBusNewFeature({
    viewId: name === DARK_MODE ? NewFeatureId.DARK_MODE : name,
    newFeatureArr: newFeatureList.value,
  })
}

/**
 * Replaces the list instead of extending it. A value without an array leaves it unchanged.
 */
export function onAppNewFeatures(value: unknown): void {
  host.logInfo('callback_newFeature', value)
  const list = (value as { newFeatureArr?: unknown } | null)?.newFeatureArr
  if (Array.isArray(list)) newFeatureList.value = [...list]
}
