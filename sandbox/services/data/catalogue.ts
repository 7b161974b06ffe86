/*
 * Turns the seed tables into the sections, groups, subjects, topics and boxes that a community
 * starts with. Apart from sections, which carry their own ids, records are numbered by their
 * position in the table, and `named` puts them into a map under that number. Each call builds new
 * records, so counts and flags changed in one community don't reach another.
 */
import type { Group, Id, Section, StoreBox, Subject, Topic } from '../../../src/core/records'
import { pictureUrl } from './addresses'
import { categoryIds } from './entry'
import { boxSeeds, cities, groupSeeds, sectionSeeds, subjectSeeds, topicSeeds } from './places'

/**
 * The first item gets `firstId` and the rest follow without gaps. Groups and topics also contain
 * their id, so the number given here must equal the one used inside the record.
 */
const named = <T>(items: T[], firstId: number): Map<Id, T> =>
  new Map(items.map((item, index) => [String(firstId + index), item]))

/**
 * Category ids and names are paired by position: section 104 gets 1041, 1042 and 1043. Without
 * `byRegion` the spread adds nothing, so `city` is absent rather than empty.
 */
export const createSections = (): Section[] =>
  sectionSeeds.map(({ id, sectionName, categories, twoColumns, byRegion }) => ({
    id,
    sectionName,
    categories: categoryIds(id).map((categoryId, index) => ({
      id: categoryId,
      categoryName: categories[index],
    })),
    ...(byRegion && { city: { hot: cities } }),
    defaultSort: byRegion ? 'LAST_POST' : 'LAST_REPLY',
    mobileSectionPostListStyle: twoColumns ? 1 : 0,
  }))

/**
 * Matched to the groups by position, so there must be at least as many logos as groups.
 */
const logos = [
  'run',
  'court',
  'books',
  'lake',
  'desk',
  'flower',
  'kids',
  'poster',
  'mountain',
  'coffee',
]

/** `postCount` is 0 here, because posts are counted for each response. */
export const createGroups = () =>
  named(
    groupSeeds.map(
      ([name, introduction, groupType], index): Group => ({
        groupId: String(8001 + index),
        name,
        logoUrl: `/qzmedia/stored/${logos[index]}-${index}_240x240/origin_file`,
        groupType,
        isJoined: 0,
        isSharable: groupType === 'PUBLIC' ? 1 : 0,
        postCount: 0,
        memberCount: 96 + index * 137,
        introduction,
        categories: ['活动', '经验', '闲聊'].map((categoryName, place) => ({
          id: `${8001 + index}${place + 1}`,
          categoryName,
        })),
        allowWritePost: 1,
      }),
    ),
    8001,
  )

/**
 * A category's id is the subject's id followed by its place from 1, such as 60012 for the second
 * category of the first subject. Generated posts build the same ids.
 */
export const createSubjects = () =>
  named(
    subjectSeeds.map(
      ([title, introduction, categories], index): Subject => ({
        title,
        logoUrl: pictureUrl(`poster-${index + 2}`, 1200, 600),
        introduction,
        totalPostCount: 0,
        totalViewCount: 0,
        totalCommentCount: 0,
        isSharable: 1,
        generalSubjectCategoryList: categories.map((categoryName, place) => ({
          id: `${6001 + index}${place + 1}`,
          categoryName,
        })),
      }),
    ),
    6001,
  )

export const createTopics = () =>
  named(
    topicSeeds.map(
      ([name, introduction], index): Topic => ({
        id: String(5001 + index),
        name,
        introduction,
        totalReadCount: 0,
        totalPostCount: 0,
        allowFollow: 1,
        followed: 0,
        isSharable: 1,
        resourceId: '115',
        resourceType: 'SECTION',
      }),
    ),
    5001,
  )

/**
 * The section's name is looked up by id, and is empty if no section has that id.
 */
export const createBoxes = () =>
  named(
    boxSeeds.map(
      ([boxTitle, sectionId]): StoreBox => ({
        boxTitle,
        sectionId,
        sectionName: sectionSeeds.find(({ id }) => id === sectionId)?.sectionName ?? '',
      }),
    ),
    7001,
  )
