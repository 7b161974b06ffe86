/*
 * Serves the moderation side of the sandbox: queues for seven kinds of content, the actions that
 * change an item's status, counts per section, progress of bulk actions and a to-do list. queue
 * builds the items of a kind from the world's posts and shelves them. The other helpers read
 * through it, so a status written by handle shows up in later lists, counts and checks. The tables
 * of paths near the end are expanded into routes, each bound to a kind and often to a status.
 */
import type {
  AsyncTask,
  AuditItem,
  AuditSection,
  AuditStatus,
  Id,
  MatchedWord,
  TaskId,
  Time,
  TodoEntry,
} from '../../../src/core/records'
import { type Call, get, post, put, type Route } from '../call'
import { postUrl } from '../data/addresses'
import type { PostEntry } from '../data/entry'
import { isStart, page } from '../paging'
import { personOf } from '../views'

/**
 * The pair of time and id is the paging key. status is kept beside record, not in it, so handle
 * can change it and showQueue adds it to the response.
 */
interface QueueItem {
  id: Id
  time: number
  sectionId: Id
  status: AuditStatus
  record: AuditItem & Record<string, unknown>
}

/**
 * Serves both as the key into records and as the end of the shelf key in queue, so a new kind
 * needs an entry in records before its queue can be built.
 */
type Kind = 'posts' | 'comments' | 'subtitles' | 'attachments' | 'videos' | 'images' | 'reports'

const words: MatchedWord[] = [
  { word: '微信', label: 'contact' },
  { word: '代购', label: 'ad' },
]

/**
 * Adds the fields peculiar to a kind to the common ones that queue fills in. The result is spread
 * last there, so a key repeated here would replace the common one. Variants depend on the
 * remainder of the id, which ties them to the item and not to chance.
 */
const records: Record<Kind, (entry: PostEntry, name: string, time: number, id: Id) => object> = {
  posts: ({ summary }, authorName, publishTime) => ({
    authorName,
    publishTime,
    contentKey: [{ word: summary.slice(0, 40) }],
    decisionDetail: '机器建议人工复核',
  }),
  comments: ({ post }, maskName, creationDate) => ({
    url: postUrl(post.uuid),
    maskName,
    creationDate,
    content: '<p>东西还在吗？加微信聊，可以代购。</p>',
    isBlackUser: false,
  }),
  subtitles: (_, authorName, publishTime) => ({
    authorName,
    publishTime,
    content: '前方高能，加微信',
  }),
  // An id divisible by 3 gives an audio file with mp3Duration 42; other ids give a PDF with 0.
  attachments: (_, authorName, publishTime, id) => ({
    attachmentId: id,
    fileName: Number(id) % 3 ? '园区班车时刻表.pdf' : '园区之声.mp3',
    mp3Duration: Number(id) % 3 ? 0 : 42,
    authorName,
    publishTime,
  }),
  videos: ({ post }, author, creationDate, id) => ({
    author,
    creationDate,
    transCodingStatus: Number(id) % 7 ? 1 : 0,
    videoImgUrl: post.images[0]?.url ?? '/qzmedia/tinyimage/campus-7_640x360.jpg',
    totalTime: '0:26',
    mediumUrl: '/qzmedia/files/day.mp4',
    decisionDetail: '画面正常',
  }),
  images: ({ post }, _, time, id) => {
    const url = post.images[0]?.url ?? `/qzmedia/tinyimage/cat-${id.slice(-2)}_900x600.jpg`
    // Ids divisible by 5 get the taller picture. The thumbnail address asks for twice the stated
    // size: _900x600. becomes _320x480. for height 240 and _320x320. for height 160. An address
    // without such a size stays as it is.
    const height = Number(id) % 5 ? 160 : 240
    return {
      auditId: id,
      sectionId: post.sectionId,
      thumbUrl: url.replace(/_\d+x\d+\./, `_320x${2 * height}.`),
      urlThumbWidth: 160,
      urlThumbHeight: height,
      time: Math.floor(time / 1000),
      creationDate: time,
      processedTime: time,
      parentResourceId: post.uuid,
      imageType: 'POST',
      url,
      checkDataContent: '疑似广告',
      detail: [{ category: '广告', confidence: 0.82 }],
      textMatchedDetails: [{ label: '联系方式', words: ['微信'] }],
    }
  },
  // denounceFromOthers is empty unless the id is divisible by 3, when it lists two more reports.
  // The main report is dated one hour after the post and those two hours after it.
  reports: ({ summary }, authorName, creationDate, id) => ({
    denounceId: id,
    authorName,
    creationDate,
    denounceFrom: '早起困难户',
    denounceOptions: '广告或垃圾信息',
    denounceReason: '',
    denounceTime: creationDate + 3600_000,
    denounceContent: summary,
    denounceFromOthers: (Number(id) % 3 ? [] : ['云边小卖部', '三食堂常客']).map(
      (denounceFrom) => ({
        denounceFrom,
        denounceOptions: '人身攻击',
        denounceReason: '说话不好听',
        denounceTime: creationDate + 7200_000,
      }),
    ),
  }),
}

/**
 * Repeated over the items by index, so in a run of six, two start at 0 and one each at 4, 1, 2 and
 * 5.
 */
const startStatuses: AuditStatus[] = [0, 0, 4, 1, 2, 5]

const queue = (call: Call, kind: Kind): QueueItem[] => {
  // Comes first so that the routes built on queue share this check and needn't repeat it.
  call.moderator()
  // Takes the posts at positions 26 to 199, at most 174. Callers depend on getting the same array
  // back for the same kind, because handle edits its items in place.
  return call.world.shelf(`queue${kind}`, () =>
    [...call.world.posts.values()].slice(26, 200).map((entry, index): QueueItem => {
      const { uuid, title, sectionId, sectionName, author, creationDate } = entry.post
      // Derived from the post, so a post has the same id in the queue of each kind. The shelves
      // are separate, and a decision in one queue leaves the others unchanged.
      const id = `66${uuid.slice(-9)}`
      const time = Number(creationDate)
      const hasWords = index % 2 === 0
      return {
        id,
        time,
        sectionId,
        status: kind === 'reports' ? (index % 3 ? 0 : 1) : startStatuses[index % 6],
        record: {
          id,
          title,
          sectionName,
          href: postUrl(uuid),
          flags: entry.post.isHide ? [{ code: 'INVISIBLETOVISITORS' }] : [],
          matchedWords: hasWords ? words.map(({ word }) => word) : [],
          matchedWordsDetail: hasWords ? words : [],
          ...records[kind](entry, personOf(call.world, author.maskId).maskName, time, id),
        },
      }
    }),
  )
}

/**
 * Paging values may come at the top level or inside pageParam. showQueue prefers the top level,
 * and an id of null falls through to pageParam as well.
 */
interface ListBody {
  pageSize?: number
  sectionId?: Id
  lastTime?: Time
  id?: Id | null
  pageParam?: { lastTime?: Time; id?: Id; pageSize?: number }
}

function showQueue(call: Call, kind: Kind, status: AuditStatus, body: ListBody) {
  const size = body.pageSize ?? body.pageParam?.pageSize ?? 20
  const lastTime = body.lastTime ?? body.pageParam?.lastTime
  const lastId = body.id ?? body.pageParam?.id ?? ''
  // isStart is used here as the test for no chosen section, in which case items of all sections
  // pass.
  const wanted = queue(call, kind).filter(
    (item) =>
      item.status === status && (isStart(body.sectionId) || item.sectionId === body.sectionId),
  )
  // id breaks ties between items with equal times. With time alone, a page border between two such
  // items could lose or repeat one.
  const keys = ({ time, id }: QueueItem) => [time, id]
  const after = isStart(lastTime) ? null : [Number(lastTime), lastId]
  const items = page(wanted, { keys, after, size })
  const last = items[items.length - 1]
  // Asks for one more item after the last one, so a full page that happens to finish the list is
  // still reported as the end. An empty page is the end too.
  const isEndPage = !last || page(wanted, { keys, after: keys(last), size: 1 }).length === 0
  return {
    list: items.map(({ record }) => ({ ...record, checkStatus: status })),
    lastTime: last?.time ?? '',
    lastProcessedTime: last?.time ?? '',
    id: last?.id ?? '',
    isEndPage,
  }
}

/**
 * Sections without matching items stay in the result with totalRows 0.
 */
const sections = (call: Call, kind: Kind, status: AuditStatus): AuditSection[] =>
  call.world.sections.map(({ id, sectionName }) => ({
    id,
    sectionName,
    totalRows: queue(call, kind).filter((item) => item.sectionId === id && item.status === status)
      .length,
  }))

/** Returns null for a single item, or the id of a task whose progress the client can request. */
function handle(call: Call, kind: Kind, ids: Id[], status: AuditStatus): TaskId {
  // When the request leaves this out, an earlier disposalResult on the item is kept.
  const { isDelContent } = call.body as { isDelContent?: 0 | 1 }
  for (const item of queue(call, kind)) {
    if (!ids.includes(item.id)) continue
    item.status = status
    if (isDelContent !== undefined) item.record.disposalResult = isDelContent
  }
  // The statuses have already changed at this point. The task only gives the client a progress to
  // ask for; an empty list or a single id needs none.
  if (ids.length < 2) return null
  const id = call.world.nextId()
  tasks(call).set(id, { total: ids.length, asked: 0 })
  return id
}

/**
 * Shared by handle, which adds tasks, and the task query route, which counts the requests for
 * each.
 */
const tasks = (call: Call) =>
  call.world.shelf('tasks', () => new Map<Id, { total: number; asked: number }>())

const v1 = '/mngapi/app/mng/v1'
const v2 = '/mngapi/app/mng/v2'

/**
 * Maps the status part of a list path to its number. Both rejected and reject are needed, because
 * the attachment lists use the shorter form.
 */
const states: Record<string, AuditStatus> = {
  manual: 0,
  prereview: 4,
  approved: 1,
  rejected: 2,
  reject: 2,
  'scan/wait': 5,
}

/**
 * Each row becomes one list route per name. as const keeps the kinds as literals; widened to
 * string they wouldn't fit the Kind parameter of showQueue.
 */
const lists = [
  [`${v2}/posts`, 'posts', ['manual', 'prereview', 'approved', 'rejected', 'scan/wait']],
  [
    `${v2}/comments/audit`,
    'comments',
    ['manual', 'prereview', 'approved', 'rejected', 'scan/wait'],
  ],
  [
    `${v1}/subtitles/audit`,
    'subtitles',
    ['manual', 'prereview', 'approved', 'rejected', 'scan/wait'],
  ],
  [`${v1}/attachments`, 'attachments', ['manual', 'prereview', 'approved', 'reject']],
  [`${v1}/videos`, 'videos', ['manual', 'prereview', 'approved', 'rejected']],
] as const

/**
 * The path alone decides the resulting status, so the body only has to name the items. Reports
 * have a single action, which moves them to 1.
 */
const actions: [method: typeof post, path: string, kind: Kind, status: AuditStatus][] = [
  [post, `${v2}/posts/audit/approve`, 'posts', 1],
  [post, `${v2}/posts/audit/rejected`, 'posts', 2],
  [put, `${v2}/posts/comments/audit/approve`, 'comments', 1],
  [put, `${v2}/posts/comments/audit/reject`, 'comments', 2],
  [put, `${v2}/videos/subtitles/audit/approve`, 'subtitles', 1],
  [put, `${v2}/videos/subtitles/audit/delete`, 'subtitles', 2],
  [post, `${v2}/posts/attachment/approve`, 'attachments', 1],
  [post, `${v2}/posts/attachment/delete`, 'attachments', 2],
  [post, `${v2}/videos/audit/approve`, 'videos', 1],
  [post, `${v2}/videos/audit/disapprove`, 'videos', 2],
  [post, `${v2}/image/audit/approve`, 'images', 1],
  [post, `${v2}/image/audit/reject`, 'images', 2],
  [put, `${v2}/posts/denunciations/handle`, 'reports', 1],
]

const checks: [path: string, kind: Kind][] = [
  [`${v1}/post/audit/check`, 'posts'],
  [`${v1}/comment/audit/check`, 'comments'],
  [`${v1}/image/audit/check`, 'images'],
]

const todos: [name: string, kind: Kind, route: string][] = [
  ['主题审核', 'posts', 'thememng'],
  ['回复审核', 'comments', 'replymng'],
  ['弹幕审核', 'subtitles', 'bulletmng'],
  ['图片审核', 'images', 'imagemng'],
  ['附件审核', 'attachments', 'attachmng'],
  ['视频审核', 'videos', 'videomng'],
  ['举报处理', 'reports', 'reportmng'],
]

/**
 * A missing, empty or non-numeric value becomes 0.
 */
const statusOf = (value: string | undefined) => (Number(value) || 0) as AuditStatus

export const queueRoutes: Route[] = [
  ...lists.flatMap(([path, kind, names]) =>
    names.map((name) =>
      post<ListBody>(`${path}/${name}/list`, (call) =>
        showQueue(call, kind, states[name], call.body),
      ),
    ),
  ),
  ...actions.map(([method, path, kind, status]) =>
    method<{ auditIds?: Id[]; idList?: Id[] }>(path, (call) =>
      handle(call, kind, call.body.auditIds ?? call.body.idList ?? [], status),
    ),
  ),
  ...checks.map(([path, kind]) =>
    post<{ ids: Id[]; status?: string }>(path, (call) => {
      // Without a status the check is made against 5. A status that is sent but isn't a number
      // counts as 0 instead.
      const status = call.body.status === undefined ? 5 : statusOf(call.body.status)
      const open = queue(call, kind).filter((item) => item.status === status)
      // Returns the subset of the sent ids that still have that status, in the order they were
      // sent.
      return call.body.ids.filter((id) => open.some((item) => item.id === id))
    }),
  ),
  post<{
    status: AuditStatus
    sectionId: Id
    pageSize: number
    lastCreationDate: Time
    lastAuditId: Id
    auditId?: Id
  }>(`${v2}/image/audit/list`, (call) => {
    const { status, sectionId, pageSize, lastCreationDate, lastAuditId, auditId } = call.body
    // An auditId asks for one item whatever its status, so checkStatus below comes from the item
    // and not from the request. If no item has that id, the normal list is returned.
    const one = auditId && queue(call, 'images').find(({ id }) => id === auditId)
    if (one)
      return {
        list: [{ ...one.record, checkStatus: one.status }],
        lastTime: '',
        id: '',
        isEndPage: true,
      }
    // Translates this route's own cursor names into those showQueue reads.
    return showQueue(call, 'images', status, {
      sectionId,
      pageSize,
      lastTime: lastCreationDate,
      id: lastAuditId,
    })
  }),
  post<ListBody & { denounceStatus: 0 | 1 }>(`${v1}/posts/denunciations`, (call) =>
    showQueue(call, 'reports', call.body.denounceStatus, call.body),
  ),
  get(
    `${v1}/videos/audit`,
    (call) => queue(call, 'videos').find(({ id }) => id === call.query.id)?.record,
  ),

  get(`${v1}/posts/audit/sections`, (call) => sections(call, 'posts', statusOf(call.query.status))),
  get(`${v1}/posts/comments/audit/sections`, (call) =>
    sections(call, 'comments', statusOf(call.query.status)),
  ),
  get(`${v1}/image/audit/secions`, (call) => sections(call, 'images', statusOf(call.query.status))),
  post(`${v1}/subtitles/audit/sections/:status`, (call) =>
    sections(call, 'subtitles', statusOf(call.at.status)),
  ),
  get(`${v1}/videos/audit/sections`, (call) => sections(call, 'videos', 0)),
  get(`${v1}/attachments/:id/findUserSectionList`, (call) => sections(call, 'attachments', 0)),
  get(`${v1}/posts/denunciations/sections/:tab`, (call) => sections(call, 'reports', 0)),

  get(`${v1}/async/task/query`, (call): AsyncTask => {
    const task = tasks(call).get(call.query.taskId)
    if (!task)
      return {
        taskMattersTotalCount: 0,
        taskMattersFinishedCount: 0,
        status: 2,
        errorMessage: '任务不存在',
      }
    task.asked += 1
    // Progress depends on how often the client has asked, not on time. For 10 items the answers
    // are 4, 7 and 10; for 2 items they are 1 and 2. The status is 1 until all are done, then 10.
    const done = Math.min(task.total, Math.ceil((task.total * task.asked) / 3))
    return {
      taskMattersTotalCount: task.total,
      taskMattersFinishedCount: done,
      status: done < task.total ? 1 : 10,
    }
  }),
  get('/qzapi/app/mng/v1/todo/list', (call) =>
    todos.map(([name, kind, route]): TodoEntry => {
      // Only items with status 0 count as waiting, so approving or rejecting one lowers the number
      // on the next request.
      const count = queue(call, kind).filter(({ status }) => status === 0).length
      return { name, count, url: `/h5/admin/new.html#/${route}`, showPoint: count > 0 }
    }),
  ),
]
