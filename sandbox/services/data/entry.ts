/*
 * Expands a short seed into a complete stored post, with defaults for whatever the seed leaves
 * out. `createEntry` looks up the author and section, derives the summary, category, dates and
 * counts, and then lets the seed's own values override most of them. The derived counts depend
 * only on the seed, so a post shows the same numbers after a restart.
 */
import type { Id, Post, PostCardItem, PostField } from '../../../src/core/records'
import { postRedirect } from './addresses'
import { emojisIn } from './emojis'
import type { MediaKit } from './media'
import { people } from './people'
import { sectionSeeds } from './places'

/** A post as the services store it. Each response sets the fields that depend on the user. */
export interface PostEntry {
  post: Post
  summary: string
  /** Category within the section, or empty: "1042" is the second category of section 104. */
  categoryId: Id
  cityCode: string
  groupId: Id
  groupCategoryId: Id
  subjectId: Id
  subjectCategoryId: Id
  boxId: Id
  shareCount: number
  /** Number of comments and replies that are created when they are first requested. */
  plannedComments: number
  refusal?: [status: string, message: string]
  card: Partial<PostCardItem>
}

/**
 * Values for the entry itself stand at the top level, and those for the post inside it go into
 * `post`.
 */
export interface EntrySeed extends Partial<Omit<PostEntry, 'post'>>, Partial<MediaKit> {
  id: Id
  title: string
  by: Id
  sectionId: Id
  /** Minutes since the post was written. */
  age: number
  /** Minutes since the newest comment. */
  lastAnswer?: number
  fields: PostField[]
  post?: Partial<Post>
}

/**
 * Ids follow the order of the section's categories, so reordering those changes what an id means.
 * An unknown section has none.
 */
export const categoryIds = (sectionId: Id) =>
  (sectionSeeds.find(({ id }) => id === sectionId)?.categories ?? []).map(
    (_, index) => `${sectionId}${index + 1}`,
  )

/**
 * A match uses up both of its # signs, so "#a# #b#" gives a and b, but "#a#b#" gives only a.
 */
const topicsIn = (title: string) => [...title.matchAll(/#([^#]+)#/g)].map((match) => match[1])

export const textOf = (markup: string) =>
  markup
    .replace(/\[(img|emoji|::::video)[^\]]*\]/g, '')
    .replace(/\[at::::maskName=(.+?)::::maskId=\d+::::\]/g, '@$1')
    .replace(/<(style|script|h\d)[\s\S]*?<\/\1>|<[^>]*>/g, '')
    .replace(/&nbsp;/g, ' ')
    .trim()

export function createEntry(seed: EntrySeed, now: number): PostEntry {
  const {
    id,
    title,
    by,
    sectionId,
    age,
    fields,
    post,
    images = [],
    videos = [],
    attachments = [],
    ...rest
  } = seed
  // An unknown author becomes the first person, and an unknown section lends the name of the first
  // one.
  const author = people.find(({ maskId }) => maskId === by) ?? people[0]
  const section = sectionSeeds.find((item) => item.id === sectionId) ?? sectionSeeds[0]
  // `??` keeps an empty string, so a seed can ask for no category. The category's name is then
  // empty too.
  const categoryId = rest.categoryId ?? categoryIds(sectionId)[0] ?? ''
  const creationDate = now - age * 60_000
  const text = fields.map((field) => field.fieldValue).join(' ')
  const body = fields.find(({ fieldType }) => /CONTENT|TEXTAREA|INTRODUCTION/.test(fieldType))
  const plannedComments = rest.plannedComments ?? 12
  // Later spreads win: `rest` replaces the defaults above it, and the seed's `post` replaces the
  // values derived for the post. With 12 planned comments, post "1001" gets 12 * 17 + 1 + 20 = 225
  // views and 16 + 1 = 17 likes. The ids must be numeric for this.
  return {
    summary: textOf(body?.fieldValue ?? '').slice(0, 90),
    cityCode: '',
    groupId: '',
    groupCategoryId: rest.groupId ? `${rest.groupId}${1 + (Number(id) % 3)}` : '',
    subjectId: '',
    subjectCategoryId: '',
    boxId: '',
    shareCount: Math.floor(plannedComments / 3),
    card: {},
    ...rest,
    categoryId,
    plannedComments,
    post: {
      uuid: id,
      title,
      subject: topicsIn(title),
      sectionId,
      sectionName: section.sectionName,
      categoryName: section.categories[categoryIds(sectionId).indexOf(categoryId)] ?? '',
      templateId: 9,
      contentType: '',
      fields: fields.map((field, index) => ({ ...field, fieldId: `${id}${index + 1}` })),
      images,
      videos,
      attachments,
      emojiData: emojisIn(text),
      author: {
        maskId: author.maskId,
        maskName: author.maskName,
        maskType: author.maskType === 'REALNAME' ? 2 : author.maskType === 'ORGANIZATION' ? 1 : 0,
        maskFaceUrl: author.avatarUrl,
      },
      shareUrl: postRedirect(id),
      shareImgUrl: images[0]?.url ?? videos[0]?.imgUrl ?? '',
      status: 1,
      isHide: 0,
      creationDate,
      lastCommentDate: now - (rest.lastAnswer ?? Math.floor(age / 3)) * 60_000,
      viewCount: plannedComments * 17 + (Number(id.slice(-3)) % 97) + 20,
      commentCount: plannedComments,
      likeCount: Math.floor(plannedComments * 1.4) + (Number(id.slice(-2)) % 11),
      isSelf: 0,
      isAdmin: 0,
      isLike: 0,
      allowLike: 1,
      isSharable: 1,
      allowFavorite: 1,
      allowReply: 1,
      allowDownload: 1,
      watermark: 0,
      isReport: 1,
      isRequestDeletion: 0,
      ...post,
    },
  }
}
