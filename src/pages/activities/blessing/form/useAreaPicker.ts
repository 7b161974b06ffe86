/*
 * Lets the user choose a place level by level, for mail or for a pickup. `openAreas` loads the
 * places of one level and puts them into `picking`; `pickArea` writes the choice into the form row
 * and fills in lower levels that offer no alternative. Both get their lists through `loadAreas`,
 * which caches them for all rows. The id chosen on one level is the parent in the query for the
 * next, so levels must be filled from the top down.
 */
import { shallowRef } from 'vue'
import { host } from '#host'
import { samePageCheck } from '../../../../core/page/samePageCheck'
import type { LocationItem } from '../../../../core/records'
import { showOperationError } from '../../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../../core/requests/withLoadingSign'
import { latestOnly } from '../../../../core/state/latestOnly'
import { type TextKey, text } from '../../../../locales'
import { activityApi, type LocationQuery } from '../activityApi'
import { useActivity } from '../activityState'
import type { GiftRow } from '../types'

export type AreaLevel = 1 | 2 | 3
export const areaLevels = ({ addressType }: GiftRow): AreaLevel[] =>
  addressType === 0 ? [1, 2] : [1, 2, 3]

const labels: { [type in 0 | 1]: TextKey[] } = {
  0: ['activity.researchArea', 'activity.pickupPoint'],
  1: ['activity.province', 'activity.city', 'activity.district/county'],
}
export const areaLabel = ({ addressType }: GiftRow, level: AreaLevel): string =>
  text(labels[addressType][level - 1])

/** Messages for users who tap a level too early, for example the city before the province. */
const hints: { [type in 0 | 1]: TextKey[] } = {
  0: ['activity.selectResearchCenter'],
  1: ['activity.selectProvince', 'activity.selectProvinceCity'],
}

/**
 * Levels are part of the field names: level 2 is stored in `l2LocationId` and `l2LocationName`.
 */
const idKey = (level: AreaLevel) => `l${level}LocationId` as const
const nameKey = (level: AreaLevel) => `l${level}LocationName` as const

/**
 * Without an area, this empties the level.
 */
function setArea(row: GiftRow, level: AreaLevel, area?: LocationItem): void {
  row[idKey(level)] = area?.id ?? ''
  row[nameKey(level)] = area?.name ?? ''
}

/**
 * Shared by all forms until the page is reloaded. Only successful answers are stored, so a failed
 * request can be repeated.
 */
const loadedAreas = new Map<string, LocationItem[]>()

/**
 * Injects the activity, so call it during the setup of a component below the one that provides it.
 */
export function useAreaPicker() {
  const { newYearBlessing } = useActivity()

  async function loadAreas(row: GiftRow, level: AreaLevel): Promise<LocationItem[] | undefined> {
    const query: LocationQuery = { parentId: '', type: row.addressType === 0 ? 2 : 1 }
    // For the cities of province 5, the query becomes parentId "5", type 1 and level 1, which is
    // the level of the parent. On the first level, the parent stays empty.
    if (level > 1) {
      const above = (level - 1) as AreaLevel
      Object.assign(query, { parentId: row[idKey(above)], level: above })
    }
    const key = JSON.stringify(query)
    const cached = loadedAreas.get(key)
    if (cached) return cached
    const isStillHere = samePageCheck()
    const { status, message, data } = await activityApi.areaData(query)
    if (status === 0 && data) {
      loadedAreas.set(key, data)
      return data
    }
    // A missing login is recorded in the shared state even if the user has left the page, but an
    // error message appears only on the page that asked.
    if (status === 1100000) newYearBlessing.isLogin = false
    else if (isStillHere()) showOperationError({ status: String(status), message })
    return undefined
  }

  const picking = shallowRef<{ row: GiftRow; level: AreaLevel; areas: LocationItem[] }>()
  const openings = latestOnly()

  async function openAreas(row: GiftRow, level: AreaLevel): Promise<void> {
    // The hints start at level 2, hence the index `level - 2`: a tap on the district without a
    // city shows the second hint.
    if (level > 1 && !row[idKey((level - 1) as AreaLevel)]) {
      host.showToastMessage({ message: text(hints[row.addressType][level - 2]) })
      return
    }
    const isLatest = openings.start()
    const isStillHere = samePageCheck()
    const areas = await withLoadingSign(loadAreas(row, level), isStillHere)
    // If the user taps another level while this one loads, only the last tap opens a list.
    if (areas && isLatest() && isStillHere()) picking.value = { row, level, areas }
  }

  /** Also selects the places on the levels below if there is only one to choose from. */
  async function pickArea(area: LocationItem): Promise<void> {
    if (!picking.value) return
    const { row, level } = picking.value
    picking.value = undefined
    // Must be compared before `setArea` overwrites the old id. Picking the same place again keeps
    // the levels below.
    const isChanged = row[idKey(level)] !== area.id
    setArea(row, level, area)
    const below = areaLevels(row).filter((other) => other > level)
    if (isChanged) for (const other of below) setArea(row, other)
    // Goes down level by level, because each list depends on the id set just before. It ends at
    // the first level with several places, with none or with a failed request.
    for (const other of below) {
      const parent = row[idKey((other - 1) as AreaLevel)]
      const areas = await loadAreas(row, other)
      // While the list was loading, the user may have picked another parent, to which these places
      // do not belong.
      if (areas?.length !== 1 || row[idKey((other - 1) as AreaLevel)] !== parent) return
      setArea(row, other, areas[0])
    }
  }

  return { picking, openAreas, pickArea }
}
