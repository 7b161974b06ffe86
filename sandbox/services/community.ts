/*
 * Builds the in-memory state that the services work on, and finds users' actions, comments and
 * replies in it. Posts, people and catalogue data are created at once from seeds, while actions,
 * comment threads and shelves are created on first request and then kept. A reply is found through
 * its comment and a comment through its post, since each id leads to its parent. The lookups
 * return the stored objects themselves, so a change made by one caller is seen by the next.
 */
import type {
  EnrollAnswer,
  Group,
  Id,
  Section,
  StoreBox,
  Subject,
  Topic,
} from '../../src/core/records'
import {
  commentIdOfReply,
  createThread,
  postIdOf,
  type StoredComment,
  type StoredReply,
} from './comments'
import type { Account } from './data/accounts'
import {
  createBoxes,
  createGroups,
  createSections,
  createSubjects,
  createTopics,
} from './data/catalogue'
import { createEntry, type PostEntry } from './data/entry'
import { createGeneratedPosts } from './data/generatedPosts'
import { type Person, people } from './data/people'
import { createSamplePosts } from './data/samplePosts'

/** What one user has liked, followed, joined and so on. `number` is the time of the action. */
export interface UserActions {
  /** Ids of posts, comments and replies. */
  likes: Set<Id>
  favorites: Map<Id, number>
  masks: Map<Id, number>
  topics: Map<Id, number>
  groups: Map<Id, number>
  /** The options that the user has selected, by the id of the vote. */
  votes: Map<Id, Id[]>
  enrolments: Map<Id, EnrollAnswer[]>
  /** Ratings of the AI's summaries: 1 liked, 2 disliked. The key is the summary's kind and post. */
  summaries: Map<string, 1 | 2>
  hasReadRules: boolean
}

export interface Community {
  startedAt: number
  posts: Map<Id, PostEntry>
  people: Person[]
  sections: Section[]
  groups: Map<Id, Group>
  subjects: Map<Id, Subject>
  topics: Map<Id, Topic>
  boxes: Map<Id, StoreBox>
  deeds(user: Account): UserActions
  threadOf(entry: PostEntry): StoredComment[]
  findComment(commentId: Id): { entry: PostEntry; comment: StoredComment } | undefined
  findReply(
    replyId: Id,
  ): { entry: PostEntry; comment: StoredComment; reply: StoredReply } | undefined
  nextId(): Id
  /** Stores data that only some routes need, under a name. `create` returns its first value. */
  shelf<T>(name: string, create: () => T): T
}

/**
 * Only the key "guest" starts with nothing; any other key gets the same favourites, masks, topics
 * and groups. The ids must match the numbering of the seed data: "8007", for example, is the
 * seventh group. Times count back from `now`, so ago(3) is 10,800,000 ms earlier.
 */
const createDeeds = (now: number, key: string): UserActions => {
  const ago = (hours: number) => now - hours * 3600_000
  const isNew = key === 'guest'
  return {
    likes: new Set(),
    favorites: new Map(
      isNew
        ? []
        : [
            ['1001', ago(3)],
            ['1015', ago(30)],
            ['1018', ago(52)],
            // More entries than fit on one page, to test loading the next one.
            ...Array.from({ length: 20 }, (_, i): [Id, number] => [`${1019 + i}`, ago(60 + i * 9)]),
          ],
    ),
    masks: new Map(
      isNew
        ? []
        : [
            ['3002', ago(20)],
            ['4003', ago(50)],
            ['2004', ago(90)],
            ['4020', ago(90)],
          ],
    ),
    topics: new Map(
      isNew
        ? []
        : [
            ['5001', ago(12)],
            ['5002', ago(44)],
          ],
    ),
    groups: new Map(
      isNew
        ? []
        : [
            ['8001', ago(100)],
            ['8003', ago(300)],
            ['8007', ago(301)],
          ],
    ),
    votes: new Map(),
    enrolments: new Map(),
    summaries: new Map(),
    hasReadRules: false,
  }
}

export function createCommunity(): Community {
  const startedAt = Date.now()
  const seeds = [...createSamplePosts(startedAt), ...createGeneratedPosts()]
  // If two seeds share an id, the later one replaces the earlier, so a generated post would win
  // over a sample. The map keeps the order of the seeds, which is not an order by date.
  const posts = new Map(seeds.map((seed) => [seed.id, createEntry(seed, startedAt)]))
  const threads = new Map<Id, StoredComment[]>()
  const deeds = new Map<string, UserActions>()
  const shelves = new Map<string, unknown>()
  // New ids count up from here. Generated posts have ids just above 730,100,000,000, so a new id
  // is higher than theirs and can't collide with them.
  let lastId = 950_000_000_000

  // Tests with `has` rather than the value, so that a stored `undefined`, 0 or false counts as
  // present and `create` runs once per key.
  const remembered = <K, V>(map: Map<K, V>, key: K, create: () => V): V => {
    if (!map.has(key)) map.set(key, create())
    return map.get(key) as V
  }
  const world: Community = {
    startedAt,
    posts,
    people: people.map((person) => ({ ...person })),
    sections: createSections(),
    groups: createGroups(),
    subjects: createSubjects(),
    topics: createTopics(),
    boxes: createBoxes(),
    // Actions belong to the account's key, not to the object, so two Account objects with the same
    // key share them.
    deeds: ({ key }) => remembered(deeds, key, () => createDeeds(startedAt, key)),
    threadOf: (entry) => remembered(threads, entry.post.uuid, () => createThread(entry)),
    // Creates the post's thread if nobody has asked for it yet, so a comment can be found before
    // its post was opened. The result is undefined if either the post or the comment is unknown.
    findComment(commentId) {
      const entry = posts.get(postIdOf(commentId))
      const comment = entry && world.threadOf(entry).find((item) => item.commentId === commentId)
      return entry && comment && { entry, comment }
    },
    findReply(replyId) {
      const found = world.findComment(commentIdOfReply(replyId))
      const reply = found?.comment.replies.find((item) => item.commentReplyId === replyId)
      return found && reply && { ...found, reply }
    },
    nextId: () => String(++lastId),
    // The cast is unchecked: each name must be used with one type, because later calls get the
    // first value whatever their `create` would return.
    shelf: <T>(name: string, create: () => T) => remembered(shelves, name, create) as T,
  }
  return world
}
