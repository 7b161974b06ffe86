/*
 * Supplies the forms for new posts and turns a submitted form into a post. templates is built once
 * from kinds and used in both directions: the page routes send it to the client, and publish looks
 * up names and options in it by id. publish checks the body, converts the fields, gathers images,
 * videos and files, and stores the entry in world.posts under a new id. Template ids below 9 are
 * notices such as sales and flats, which differ from other posts in their sections, text format
 * and leading field.
 */
import type {
  CirclePosting,
  FieldOption,
  FieldType,
  Id,
  PostField,
  PostImage,
  PostingEntry,
  PostTemplate,
  PublishCirclePost,
  PublishField,
  PublishSectionPost,
  TemplateField,
} from '../../../src/core/records'
import { type Call, get, post, type Route, ServiceError } from '../call'
import { postUrl } from '../data/addresses'
import { createEntry } from '../data/entry'
import { video } from '../data/media'
import { people } from '../data/people'
import { typedHtml, typedLines } from '../typedText'
import { estop, writerOf } from './comments'
import { uploadedFiles, uploadedImages } from './media'

type Part = [fieldType: FieldType, name: string, required?: boolean, options?: string[]]

/**
 * An optionValue of the form number, underscore, DAY or MONTH is what endOf parses, so a new
 * period must keep to it.
 */
const ends: FieldOption[] = [
  { optionId: '91', optionName: '一周', optionValue: '7_DAY' },
  { optionId: '92', optionName: '一个月', optionValue: '1_MONTH' },
]

const votingEnds: FieldOption[] = [
  ...ends,
  { optionId: '93', optionName: '自定义', optionValue: '' },
]

/**
 * The order matters beyond display: rent and the template with id 3 pick parts from this list by
 * position. Inserting or moving a part changes those forms too.
 */
const trade: Part[] = [
  ['TITLE', '标题', true],
  ['PICTURE', '图片'],
  ['TEXT', '价格', true],
  ['RADIO_BUTTON', '新旧程度', true, ['全新', '九成新', '八成新']],
  ['CITY_ADDRESS', '所在地', true],
  ['TEXTAREA', '详细说明'],
  ['VALIDITY_PERIOD', '有效期', true],
  ['PROMISE', '承诺', true],
]

/**
 * Same as trade, except that the fourth part, the condition of the goods, gives way to the type of
 * flat.
 */
const rent: Part[] = [
  ...trade.slice(0, 3),
  ['SINGLE_SELECT', '户型', true, ['一居室', '两居室', '三居室']],
  ...trade.slice(4),
]

/**
 * The three ordinary templates must stay in front, because the circle route offers exactly the
 * first three. The numeric size of an id also carries meaning, as ids below 9 are treated as
 * notices.
 */
const kinds: [templateId: string, typeName: string, parts: Part[]][] = [
  [
    '9',
    '普通帖',
    [
      ['TITLE_HASHTAG', '标题', true],
      ['CONTENT', '正文', true],
      ['ATTACHMENT', '附件'],
      ['MASK', '马甲', true],
    ],
  ],
  [
    '10',
    '投票帖',
    [
      ['TITLE_HASHTAG', '标题', true],
      ['CONTENT', '正文'],
      ['VOTE', '投票', true],
      ['VALIDITY_PERIOD_CUSTOMIZED', '截止时间', true],
      ['ATTACHMENT', '附件'],
      ['MASK', '马甲', true],
    ],
  ],
  [
    '11',
    '视频贴',
    [
      ['TITLE_HASHTAG', '标题', true],
      ['VIDEO', '视频', true],
      ['VIDEO_COVER', '封面'],
      ['INTRODUCTION', '简介'],
      ['MASK', '马甲', true],
    ],
  ],
  ['1', '转让', trade],
  ['2', '招租', rent],
  ['3', '征婚', [trade[0], ['CITY', '所在城市', true], ['CONTENT', '自我介绍', true], trade[1]]],
  ['6', '求购', trade],
  ['8', '寻物', trade],
]

/**
 * Ids are derived from positions: the first field of template 9 is 901, and the first option of
 * the fourth field of template 1 is 130. They must be unique across templates, since fieldOf and
 * option search all of them at once. Reordering parts therefore changes the ids that clients send
 * back.
 */
const templates: PostTemplate[] = kinds.map(([templateId, typeName, parts]) => ({
  templateId,
  typeName,
  fields: parts.map(
    ([fieldType, fieldName, required, options], index): TemplateField => ({
      fieldId: `${templateId}0${index + 1}`,
      fieldType,
      fieldName,
      required: required ? 1 : 0,
      maxLength: { TITLE: 60, TITLE_HASHTAG: 100, TEXT: 30, TEXTAREA: 1000, INTRODUCTION: 500 }[
        fieldType as string
      ],
      fieldPlaceholder: fieldType === 'PROMISE' ? '信息真实，物品来源合法。' : `请输入${fieldName}`,
      options: fieldType.startsWith('VALIDITY')
        ? fieldType === 'VALIDITY_PERIOD'
          ? ends
          : votingEnds
        : (options ?? []).map((optionName, place) => ({
            optionId: `${templateId}${index}${place}`,
            optionName,
            optionValue: optionName,
          })),
      templateId,
    }),
  ),
}))

const fieldOf = (id: Id) =>
  templates.flatMap(({ fields }) => fields).find(({ fieldId }) => fieldId === id)
/**
 * An unknown field has no templateId, and the comparison with NaN is false, so its content is
 * handled as typed HTML.
 */
const isNotice = (fieldId: Id) => Number(fieldOf(fieldId)?.templateId) < 9

/** Sections in which each post must have a category. */
const strictSections = ['107', '113']

const switches = { guestVisible: 1, allowForbidComment: 1, allowSetInvisible: 1 } as const

const option = (id: string) =>
  templates
    .flatMap(({ fields }) => fields.flatMap((field) => field.options))
    .find(({ optionId }) => optionId === id)

/**
 * Counts full days of 24 hours from now and returns the date in UTC, as in 2030-01-31.
 */
const dayIn = (days: number) => new Date(Date.now() + days * 86400_000).toISOString().slice(0, 10)

/**
 * Accepts three forms: an option sent with the field, the id of a known option, or a plain value.
 * A period such as 7_DAY becomes the date seven days ahead, and a month counts as 30 days.
 */
function endOf({ fieldValue, options }: PublishField): string {
  const { optionValue } = options?.[0] ?? option(fieldValue) ?? { optionValue: fieldValue }
  const [, count, unit] = /^(\d+)_(DAY|MONTH)$/.exec(optionValue) ?? []
  if (unit) return dayIn(Number(count) * (unit === 'DAY' ? 1 : 30))
  // Shifting by eight hours makes the UTC output read as UTC+8 time: 86400000 gives 1970-01-02
  // 08:00. For a non-numeric value the date is invalid and toISOString would throw, so the next
  // line calls it only after testing the number.
  const time = new Date(Number(optionValue) + 8 * 3600_000)
  return Number(optionValue) ? time.toISOString().slice(0, 16).replace('T', ' ') : optionValue
}

/**
 * Replaces the city code with its name and keeps the rest of the address. For an unknown code
 * cityName is undefined, and JSON.stringify leaves it out.
 */
function cityOf({ fieldValue }: PublishField, { world }: Call): string {
  const { cityCode, ...address } = JSON.parse(fieldValue) as { cityCode?: string }
  const cities = world.sections.flatMap(({ city }) => city?.hot ?? [])
  const cityName = cities.find(({ code }) => code === cityCode)?.name
  return JSON.stringify({ cityName, ...address })
}

interface SentVote {
  subject?: string
  title?: string
  type?: 'TEXT' | 'IMAGE' | 'AUDIO'
  optionNum?: number
  options?: ({ text?: string; imageId?: Id; audioId?: Id } | string)[]
}

/**
 * Turns what the form sends into what a post stores. Field types without an entry keep their value
 * unchanged.
 */
const fieldConverters: Partial<Record<FieldType, (field: PublishField, call: Call) => string>> = {
  VOTE: ({ fieldValue }, call) => {
    const sent = JSON.parse(fieldValue) as SentVote[] | { votes: SentVote[] }
    // Both a bare array and an object with votes are accepted. Options get new ids and zero counts
    // after the sent values are spread, so a client can't preset them. A missing or zero optionNum
    // becomes 1.
    const votes = (Array.isArray(sent) ? sent : sent.votes).map((vote) => ({
      id: call.world.nextId(),
      type: vote.type ?? 'TEXT',
      subject: vote.subject ?? vote.title ?? '',
      optionNum: Number(vote.optionNum) || 1,
      totalVotesNumber: 0,
      options: (vote.options ?? []).map((item) => ({
        ...(typeof item === 'string' ? { text: item } : item),
        id: call.world.nextId(),
        isChecked: 0,
        votesNumber: 0,
        percentage: '0%',
      })),
    }))
    return JSON.stringify({ votes })
  },
  // The form sends an option's id but the post shows its name. A value that matches no option is
  // kept as it is.
  RADIO_BUTTON: ({ fieldValue }) => option(fieldValue)?.optionName ?? fieldValue,
  SINGLE_SELECT: ({ fieldValue }) => option(fieldValue)?.optionName ?? fieldValue,
  CITY: cityOf,
  CITY_ADDRESS: cityOf,
  VALIDITY_PERIOD: endOf,
  VALIDITY_PERIOD_CUSTOMIZED: endOf,
  INTRODUCTION: ({ fieldValue }) => typedLines(fieldValue),
  // Video markers are reduced to their digits, so a uuid of v-12 becomes 12, and one without
  // digits gets a new id. publish later finds videos by this short form. A mention counts only if
  // a space or &nbsp; follows, which the lookahead leaves in the text.
  CONTENT: ({ fieldValue, fieldId }, call) =>
    // Notices (sales, flats, …) are written as plain text, in which each line feed is a line break.
    (isNotice(fieldId) ? fieldValue.replace(/\n/g, '<br>') : typedHtml(fieldValue))
      .replace(
        /\[::::video::uuid\|:\|([^|]+)\|.*?::::\]/g,
        (_, uuid: Id) => `[::::video::${uuid.replace(/\D/g, '') || call.world.nextId()}::::]`,
      )
      .replace(/@([^\s<@]{1,20})(?=\s|&nbsp;)/g, (text, name: string) => {
        const person = people.find(({ maskName }) => maskName === name)
        // A name that belongs to nobody stays as plain text.
        return person ? `[at::::maskName=${name}::::maskId=${person.maskId}::::]` : text
      }),
}

/**
 * The checks come before the id is taken and the entry stored, so a rejected post leaves nothing
 * in world.posts.
 */
function publish(call: Call<PublishSectionPost | PublishCirclePost>) {
  const { body, world } = call
  const by = writerOf(call, body.maskId)
  const isTitle = ({ fieldType }: PublishField) => /^TITLE(_HASHTAG)?$/.test(fieldType)
  const title = body.fields.find(isTitle)?.fieldValue.trim() ?? ''
  if (!title) throw new ServiceError('55013', '标题不能为空')
  if (/敏感词/.test(JSON.stringify(body.fields)))
    throw new ServiceError('55013', '内容含有敏感词，请修改后再发布')
  // The presence of resourceId tells a section post from a circle post. Only the former can need a
  // category.
  if ('resourceId' in body && !body.resourceId && strictSections.includes(body.sectionId))
    throw new ServiceError('55013', '请选择版块分类')
  const id = world.nextId()
  const images = new Map<Id, PostImage>()
  // Title and mask are dropped because the entry carries them separately. Fields without a value
  // must go too, as the scan below calls matchAll on it.
  const fields = body.fields
    .filter(({ fieldType }) => !['TITLE', 'TITLE_HASHTAG', 'MASK'].includes(fieldType))
    .filter(({ fieldValue }) => fieldValue !== undefined)
    .map((field): PostField => {
      // Finds image ids in content markers and in JSON such as "id":"12", "id":12 or
      // "imageId":"12". It reads the value as sent, before conversion. Ids that aren't among the
      // uploaded images are ignored, and the map keeps an image used twice only once.
      for (const [, imageId] of field.fieldValue.matchAll(/(?:img::::|"id":"?|Id":"?)(\d+)/g)) {
        const image = uploadedImages(call).get(imageId)
        if (image) images.set(imageId, image)
      }
      const known = fieldOf(field.fieldId)
      return {
        fieldId: field.fieldId,
        fieldType: field.fieldType,
        fieldName: known?.fieldName ?? '',
        fieldValue: fieldConverters[field.fieldType]?.(field, call) ?? field.fieldValue,
      }
    })
  // Joined after conversion, because the video search below expects the shortened markers.
  const text = fields.map(({ fieldValue }) => fieldValue).join(' ')
  const film = fields.find(({ fieldType }) => fieldType === 'VIDEO')
  const videoIds = [...text.matchAll(/\[::::video::(\d+)::::\]/g)].map((match) => match[1])
  if (film) {
    const { allowDownload } = JSON.parse(film.fieldValue) as { allowDownload?: unknown }
    // The main video of a video post shares the id of the post. The field is then rewritten to
    // hold that id, with allowDownload as the only setting kept.
    videoIds.push(id)
    film.fieldValue = JSON.stringify({ id, allowDownload })
  }
  const kind = templates.find(({ templateId }) => templateId === body.templateId)
  // Notices start with an extra field that carries the name of their type.
  if (Number(body.templateId) < 9)
    fields.unshift({
      fieldId: '',
      fieldType: 'SECTION_TITLE',
      fieldName: kind?.typeName ?? '',
      fieldValue: '',
    })
  // Of the uploaded files, only those whose id occurs in the converted text are attached.
  // Forbidding comments also turns off replies through allowReply, and notices start with isFinish
  // 1.
  const entry = createEntry(
    {
      id,
      title,
      by: by.maskId,
      sectionId: body.sectionId,
      categoryId: 'resourceId' in body ? body.resourceId : '',
      groupId: 'groupId' in body ? body.groupId : '',
      groupCategoryId: 'groupId' in body ? body.groupCategoryId : '',
      age: 0,
      lastAnswer: 0,
      plannedComments: 0,
      fields,
      images: [...images.values()],
      videos: videoIds.map((videoId) => video(videoId, 'day')),
      attachments: [...uploadedFiles(call).values()].filter((file) => text.includes(file.id)),
      post: {
        templateId: Number(body.templateId),
        contentType: film ? 'VIDEO' : '',
        isHide: body.isHide,
        isForbidComment: body.isForbidComment,
        allowReply: body.isForbidComment ? 0 : 1,
        isFinish: Number(body.templateId) < 9 ? 1 : 0,
        viewCount: 0,
        likeCount: 0,
      },
    },
    Date.now(),
  )
  world.posts.set(id, entry)
  return { url: postUrl(id) }
}

/**
 * Shared by three routes. The section or group in the path has no effect on the answer.
 */
const precheck = (call: Call) => estop(call.member())

export const writingRoutes: Route[] = [
  get('/qzapi/app/user/v2/posts/page', (call): PostingEntry[] => {
    call.member()
    // The comparison with 9 is evaluated before ===, so notices are offered just the sections that
    // have a city, and ordinary templates just those without one.
    return templates.map((postType) => ({
      postType,
      sectionList: call.world.sections
        .filter(({ city }) => Boolean(city) === Number(postType.templateId) < 9)
        .map(({ id, sectionName, categories }) => ({
          ...switches,
          id,
          sectionName,
          tags: categories.map((category) => ({
            id: category.id,
            name: category.categoryName,
            associatedCategoryId: category.id,
          })),
          postTagRequired: strictSections.includes(id) ? 1 : 0,
        })),
    }))
  }),
  get('/qzapi/app/user/v1/groups/posts/page', (call): CirclePosting => {
    call.member()
    const group = call.world.groups.get(call.query.groupId)
    // A group that doesn't exist and one that doesn't allow posts give the same error.
    if (!group?.allowWritePost) throw new ServiceError('55004', '您没有在该圈子发帖的权限')
    // Circles take only the three ordinary templates, and all their posts go under the fixed
    // section id 115.
    return {
      groupInfo: { groupId: group.groupId, name: group.name, categories: group.categories },
      sectionInfo: { ...switches, id: '115', postTypeList: templates.slice(0, 3) },
    }
  }),
  post('/qzapi/app/user/v1/posts', publish),
  post('/qzapi/app/user/v1/groups/posts', publish),
  get('/qzapi/app/user/v1/posts/estop/precheck/:sectionId', precheck),
  get('/qzapi/app/user/v1/groups/:groupId/posts/estop/precheck', precheck),
  get('/qzapi/app/user/v1/message/board/estop/precheck', precheck),
]
