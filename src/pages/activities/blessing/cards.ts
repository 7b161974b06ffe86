/*
 * Prepares the server's activity data for display. `buildCards` turns each card's list of fields
 * into properties, joins images to cards and gifts by id, and links each application to its gift.
 * The other functions work on the result: one replaces the image markers in a card's text by HTML,
 * the other gives the height that an image needs.
 */
import type { BlessingActivity, BlessingImage, CardField } from '../../../core/records'
import type { Application, Gift, ShownCard } from './types'

/**
 * For example, "app_background_id" becomes "appBackgroundId".
 */
const camelCase = (key: string) => key.replace(/_(.)/g, (_, letter: string) => letter.toUpperCase())

const fieldsToObject = (fields: CardField[] = []): Record<string, unknown> =>
  Object.fromEntries(fields.map(({ key, value }) => [camelCase(key), value]))

export function buildCards({
  activity,
  cards = [],
  images = [],
  giftFeedbacks,
}: Partial<BlessingActivity>) {
  const pictureOf = (id: unknown): Partial<BlessingImage> => {
    // The image's own id is dropped, because the result is spread over gifts and would replace
    // theirs. If no image matches, the fallback `{ id }` leaves an empty object.
    const { id: _, ...picture } = images.find((image) => image.id === id) ?? { id }
    return picture
  }
  const shownCards = cards.map((card): ShownCard => {
    const fields = fieldsToObject(card.fields)
    const gifts = (card.gifts ?? []).map((gift): Gift => ({ ...gift, ...pictureOf(gift.imageId) }))
    // The last three properties come after the spreads, so that a field with the same name cannot
    // replace them.
    return {
      ...fields,
      ...pictureOf(fields.appBackgroundId),
      type: card.type,
      campaign: activity?.name,
      gifts,
    }
  })
  // If several cards have type 1, the last one supplies the gifts. `pop` only shortens the copy
  // made by `filter`.
  const giftsList = shownCards.filter(({ type }) => type === 1).pop()?.gifts ?? []
  const applications = (giftFeedbacks ?? []).map(
    (feedback): Application => ({
      ...feedback,
      selectGifts: giftsList.find(({ id }) => id === feedback.giftId),
    }),
  )
  return { cards: shownCards, giftsList, applications }
}

/**
 * The groups are the image id and the style.
 */
const imageMarker = /\[img::::(\d+):::\|\s*style="([^\\[\]><]*)"\s*::\]/g

/**
 * "&" must come first, or the "&" of the other entities would be escaped again.
 */
const escapeAttribute = (value: string) =>
  value.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;')

export function renderCardContent(content: string, images: BlessingImage[], pageWidth: number) {
  // Counted in advance, so that the last image can be recognised during the replacement.
  const count = (content.match(imageMarker) ?? []).length
  let index = 0
  return content.replace(imageMarker, (_, id: string, markerStyle: string) => {
    index++
    const style = markerStyle.replace(/width:(\d+)px/i, (width, pixels) =>
      Number(pixels) > pageWidth ? `width:${pageWidth}px` : width,
    )
    // A marker with an unknown image id becomes an `img` without a source. Ids are compared as
    // text because the marker contains text.
    const { url, width, height } = images.find((image) => String(image.id) === id) ?? {}
    const size = width && height ? ` width="${Number(width)}" height="${Number(height)}"` : ''
    const source = url ? ` src="${escapeAttribute(url)}"${size}` : ''
    return `<img${source} style="${escapeAttribute(style)}" lastImg="${index === count}">`
  })
}

/**
 * Height of a card's image in percent of its width, or 0 if the text determines the card's height.
 * Despite its name, a `displayName` other than 0 requests that.
 */
export function pictureHeight({ url, width, height, displayName }: ShownCard): string {
  const isSized = url && width && height && !Number(displayName)
  return isSized ? `${((height / width) * 100).toFixed(2)}%` : '0'
}
