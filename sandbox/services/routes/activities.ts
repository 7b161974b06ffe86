/*
 * Serves a single gift activity: its page and preview, the choice of a delivery place, the
 * submission and the search for a colleague. A submission is stored on a shelf of the world under
 * a key for the user. The activity answer reads the same shelf, so the user's suggestion and gifts
 * come back with the next load.
 */
import type {
  BlessingActivity,
  GiftFeedback,
  GiftSubmitCard,
  Id,
  LocationItem,
  UserSuggestion,
} from '../../../src/core/records'
import { type Call, get, post, type Route, ServiceError } from '../call'
import { accounts } from '../data/accounts'
import { image, markImage } from '../data/media'

/**
 * The order matters: the first picture is the wide background, and pictures 1 to 3 belong to the
 * three gifts by position. Picture 1 also appears in the text card.
 */
const pictures = ['poster-5', 'flower-9', 'coffee-2', 'books-6'].map((scene, index) =>
  image(`8880100${index}`, scene, index ? 600 : 1080, index ? 600 : 720),
)

/** The client's form sends escaped texts. Without decoding, each edit would escape them again. */
const plainText = (text: string) =>
  text
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/&quot;|&#34;/g, '"')
    .replace(/&#39;|&#x27;/g, "'")
    .replace(/&amp;/g, '&')

interface Application {
  suggestion: string
  gifts: GiftFeedback[]
}

/**
 * The empty application is the starting value for a user who has submitted nothing. The submit
 * route changes the returned object in place.
 */
const application = (call: Call) =>
  call.world.shelf(`gifts${call.user.key}`, (): Application => ({ suggestion: '', gifts: [] }))

function activity(call: Call): BlessingActivity {
  const { name, userNumber, userId } = call.member()
  // A request without an id gets the activity too; only a different id is refused.
  if (call.query.id && call.query.id !== '8801') throw new ServiceError('1000000', '活动不存在')
  // Dates are relative to the start of the world: the activity began 3 days before it and ends 12
  // days after it, so it is open on a fresh start whatever the calendar says.
  const { startedAt } = call.world
  const { suggestion, gifts } = application(call)
  return {
    activity: {
      id: '8801',
      name: '给家人寄一份心意',
      status: 2,
      startTime: startedAt - 3 * 86400_000,
      endTime: startedAt + 12 * 86400_000,
    },
    cards: [
      {
        type: 0,
        fields: [
          { key: 'app_background_id', value: pictures[0].id },
          { key: 'display_name', value: 0 },
        ],
      },
      {
        type: 0,
        fields: [
          { key: 'display_name', value: 1 },
          {
            key: 'content',
            value: `<p>又是一年，谢谢每一位在身后支持我们的人。</p>${markImage(pictures[1])}`,
          },
          { key: 'background_color', value: '#fff3e0' },
        ],
      },
      {
        type: 1,
        fields: [
          { key: 'background_color', value: '#fdeee3' },
          { key: 'address_type', value: '0,1' },
          { key: 'max_gift_applied_number', value: 2 },
          { key: 'send_name', value: '员工关怀组' },
          { key: 'send_mobile', value: '13900000000' },
          { key: 'predict_time', value: startedAt + 20 * 86400_000 },
          {
            key: 'pre_bless_content',
            value: JSON.stringify([
              '新的一年，平安喜乐！',
              '愿你每天都有好胃口。',
              '辛苦了，谢谢你。',
            ]),
          },
        ],
        gifts: [
          ['新春茶礼', '两罐春茶和一对杯子'],
          ['花种与花盆', '开春种下，五月开花'],
          ['一套好书', '五本适合慢慢读的书'],
        ].map(([giftName, content], index) => ({
          id: String(index + 1),
          cardId: '2',
          imageId: pictures[index + 1].id,
          name: giftName,
          content,
        })),
      },
    ],
    images: pictures.map(({ id, url, width, height }) => ({
      id,
      url,
      width: Number(width),
      height: Number(height),
    })),
    giftFeedbacks: gifts,
    userName: name.replace(/（.*/, ''),
    employeeNumber: userNumber,
    uuid: userId,
    mobile: '13800000000',
    suggestion,
    showConnectUser: true,
  }
}

/**
 * Names by the id of their parent. A child's id is the parent's id plus its position from 1, so
 * 四川省 under 1 becomes 12, 成都市 under 12 becomes 121, and 高新区 becomes 1211, which has no entry and
 * ends the choice with an empty list. Reordering names changes their ids, and the keys below must
 * then follow.
 */
const regions: Record<string, string[]> = {
  1: ['广东省', '四川省', '陕西省'],
  11: ['深圳市', '东莞市'],
  12: ['成都市'],
  13: ['西安市'],
  111: ['南山区', '龙岗区'],
  112: ['松山湖'],
  121: ['高新区', '武侯区'],
  131: ['雁塔区'],
  2: ['深圳园区', '东莞园区'],
  21: ['A 座一楼服务台', '东门快递柜'],
  22: ['湖边服务中心'],
}

export const activityRoutes: Route[] = [
  get('/activityapi/services/api/v1/activity', activity),
  get('/activityapi/services/mng/v1/activity/preview', activity),
  get('/activityapi/services/api/v1/location', ({ query, member }): LocationItem[] => {
    member()
    // The first request has no parent, so the type selects the root: 1 for the regions, 2 for the
    // campuses.
    const parent = query.parentId || query.type || '1'
    return (regions[parent] ?? []).map((name, index) => ({ id: `${parent}${index + 1}`, name }))
  }),
  post<{ id: Id; suggestion: string; cards: GiftSubmitCard[] }>(
    '/activityapi/services/api/v1/submit',
    (call) => {
      call.member()
      // The replacer visits every nested value, so strings at any depth are decoded without naming
      // the fields of a card. Because plainText decodes ampersands last, "&amp;lt;" becomes "&lt;"
      // and not "<": one level of escaping is removed.
      const texts = JSON.parse(
        JSON.stringify(call.body.cards ?? [], (_, value) =>
          typeof value === 'string' ? plainText(value) : value,
        ),
      ) as GiftSubmitCard[]
      // A new submission replaces the earlier one as a whole. The new id follows the spread, so it
      // wins over an id sent with the card.
      Object.assign(application(call), {
        suggestion: plainText(call.body.suggestion ?? ''),
        gifts: texts.map((card) => ({ ...card, id: call.world.nextId() })),
      })
      return null
    },
  ),
  get('/activityapi/services/api/v2/user/suggest', ({ query, member }): UserSuggestion[] => {
    member()
    // Accounts without a userId are left out, since the client gets that value as uuid. An empty
    // search text matches all the others.
    return accounts
      .filter(
        ({ userId, name, userNumber }) =>
          userId && (name.includes(query.userCn) || userNumber.includes(query.userCn)),
      )
      .map(({ name, userNumber, userId }) => ({
        employeeNumber: userNumber,
        nameCn: name.replace(/（.*/, ''),
        nameEn: '',
        uuid: userId,
      }))
  }),
]
