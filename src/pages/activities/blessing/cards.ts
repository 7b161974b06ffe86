import type { BlessingActivity, BlessingImage, CardField } from '../../../core/records'
import type { Application, Gift, ShownCard } from './types'

const camelCase = (key: string) => key.replace(/_(.)/g, (_, letter: string) => letter.toUpperCase())

const fieldsToObject = (fields: CardField[] = []): Record<string, unknown> =>
  Object.fromEntries(fields.map(({ key, value }) => [camelCase(key), value]))

/** The activity's cards and the user's applications, each with its pictures and gifts. */
export function buildCards({
  activity,
  cards = [],
  images = [],
  giftFeedbacks,
}: Partial<BlessingActivity>) {
  const pictureOf = (id: unknown): Partial<BlessingImage> => {
    const { id: _, ...picture } = images.find((image) => image.id === id) ?? { id }
    return picture
  }
  const shown = cards.map((card): ShownCard => {
    const fields = fieldsToObject(card.fields)
    const gifts = (card.gifts ?? []).map((gift): Gift => ({ ...gift, ...pictureOf(gift.imageId) }))
    return {
      ...fields,
      ...pictureOf(fields.appBackgroundId),
      type: card.type,
      campaign: activity?.name,
      gifts,
    }
  })
  const giftsList = shown.filter(({ type }) => type === 1).pop()?.gifts ?? []
  const applications = (giftFeedbacks ?? []).map(
    (feedback): Application => ({
      ...feedback,
      selectGifts: giftsList.find(({ id }) => id === feedback.giftId),
    }),
  )
  return { cards: shown, giftsList, applications }
}

const imageMarker = /\[img::::(\d+):::\|\s*style="([^\\[\]><]*)"\s*::\]/g

const escapeAttribute = (value: string) =>
  value.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;')

/** Pictures in place of their markers, none wider than the page. */
export function renderCardContent(content: string, images: BlessingImage[], pageWidth: number) {
  const count = (content.match(imageMarker) ?? []).length
  let place = 0
  return content.replace(imageMarker, (_, id: string, given: string) => {
    place++
    const style = given.replace(/width:(\d+)px/i, (width, pixels) =>
      Number(pixels) > pageWidth ? `width:${pageWidth}px` : width,
    )
    const { url, width, height } = images.find((image) => String(image.id) === id) ?? {}
    const size = width && height ? ` width="${Number(width)}" height="${Number(height)}"` : ''
    const source = url ? ` src="${escapeAttribute(url)}"${size}` : ''
    return `<img${source} style="${escapeAttribute(style)}" lastImg="${place === count}">`
  })
}

/** Inner height in per cent of the width: a card without text is as high as its picture. */
export function pictureHeight({ url, width, height, displayName }: ShownCard): string {
  const isSized = url && width && height && !Number(displayName)
  return isSized ? `${((height / width) * 100).toFixed(2)}%` : '0'
}
