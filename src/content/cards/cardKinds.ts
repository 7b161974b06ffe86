/*
 * Chooses the components that a post's card shows, from two independent lists: stickers and media.
 * In each list the first kind that fits wins, and a card may get one from both, from one or from
 * neither.
 */
import type { Component } from 'vue'
import ActivityStickerCard from './ActivityStickerCard.vue'
import type { CardItem } from './cardItem'
import MultiImageCard from './MultiImageCard.vue'
import SingleImageCard from './SingleImageCard.vue'
import VideoCard from './VideoCard.vue'
import VoteStickerCard from './VoteStickerCard.vue'

interface CardKind {
  component: Component
  fits: (item: CardItem) => boolean
}

const VOTE = 10
const ACTIVITY = 12
/**
 * Converts text, so "10" counts as a vote. Without either field the result is NaN, which passes as
 * a plain post.
 */
const templateOf = (item: CardItem) => Number(item.templateType || item.templateId)
const isPlainPost = (item: CardItem) => ![VOTE, ACTIVITY].includes(templateOf(item))

/**
 * The order matters: an item with `activity` and `imageType` 2 gets the activity card, even if its
 * template is plain.
 */
const stickers: CardKind[] = [
  { component: ActivityStickerCard, fits: (item) => Boolean(item.activity) },
  { component: MultiImageCard, fits: (item) => item.imageType === 2 && isPlainPost(item) },
  { component: VoteStickerCard, fits: (item) => templateOf(item) === VOTE },
]

/**
 * Video comes first, so a video post with `imageType` 1 doesn't show a single image instead.
 */
const media: CardKind[] = [
  { component: VideoCard, fits: (item) => Boolean(item.video) },
  { component: SingleImageCard, fits: (item) => item.imageType === 1 && isPlainPost(item) },
]

const choose = (kinds: CardKind[], item: CardItem) =>
  kinds.find((kind) => kind.fits(item))?.component

export const findStickerComponent = (item: CardItem) => choose(stickers, item)
export const findMediaComponent = (item: CardItem) => choose(media, item)
