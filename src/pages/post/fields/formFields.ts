/*
 * Picks the fields of a post that belong in its form and turns each into an id, a name and a
 * readable value. Fields without a value or of another type are left out.
 */
import type { CityValue, PostField } from '../../../core/records'
import { parseJsonSafe } from '../../../core/text/markupText'

const formTypes = [
  'TEXT',
  'RADIO_BUTTON',
  'SINGLE_SELECT',
  'CITY',
  'CITY_ADDRESS',
  'ITEM_DESCRIPTION',
]

/** Cities and addresses are stored as JSON or as plain text. */
function shownValue({ fieldType, fieldValue }: PostField): string {
  const city = fieldType.startsWith('CITY') ? parseJsonSafe<CityValue>(fieldValue) : null
  // A plain text such as '123' may parse as JSON too, but not to an object, so it is shown as
  // stored.
  if (!city || typeof city !== 'object') return fieldValue
  return [city.cityName, city.cityDetailAddress].filter(Boolean).join(', ')
}

export const shownFormFields = (fields: PostField[]) =>
  fields
    .filter(({ fieldType, fieldValue }) => fieldValue && formTypes.includes(fieldType))
    .map((field) => ({ id: field.fieldId, name: field.fieldName, value: shownValue(field) }))
