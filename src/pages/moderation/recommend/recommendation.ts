/*
 * Describes the form for recommending a post and maps it to the request, filling the fields the
 * form lacks with constants.
 */
import type { Id, RecommendRequest } from '../../../core/records'

export type ImageMode = '右图' | '无图'

export interface Recommendation {
  uuid: Id
  targetTitle: string
  targetLink: string
  category: string
  /** Visible to guests. */
  isVisible: boolean
  haveImg: ImageMode
  image: { id: Id; url: string } | null
}

/**
 * `isVisible` is inverted into `isHide`. Without an image, `imageIds` is an empty list, not null.
 */
export const buildRecommendation = (form: Recommendation): RecommendRequest => ({
  title: form.targetTitle,
  link: form.targetLink,
  resourceType: 'POST',
  imageIds: form.image ? [form.image.id] : [],
  category: form.category,
  isHide: form.isVisible ? 0 : 1,
  channel: 'MOBILE_HOME',
  cardId: '1',
  isTop: 0,
  resourceId: form.uuid,
  subtitle: '',
  summary: '',
  isLandscape: 1,
  imageMode: form.haveImg === '无图' ? 0 : 2,
})
