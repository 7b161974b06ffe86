/*
 * Fills each section with 32 seeds for posts of varied length, media, age and popularity. One
 * random source per section supplies the choices for its posts in turn, and `createAuthor`
 * supplies their titles and paragraphs. Adding, removing or reordering a draw therefore changes
 * the later posts of that section.
 */
import { seeded } from '../random'
import { emoji } from './emojis'
import { categoryIds, type EntrySeed } from './entry'
import { type Film, field, image, markImage, markVideo, video } from './media'
import { writers } from './people'
import { cities, groupSeeds, sectionSeeds, subjectSeeds } from './places'
import { createAuthor } from './writing'

const perSection = 32
const minutesPerDay = 24 * 60

const headings = ['先说结论', '经过', '一点补充', '写在最后']

export function createGeneratedPosts(): EntrySeed[] {
  return sectionSeeds.flatMap((section, sectionIndex) => {
    const random = seeded(`posts${section.id}`)
    const write = createAuthor(section.id)
    return Array.from({ length: perSection }, (_, index): EntrySeed => {
      // Index 0 is the newest post and has the highest id. Neighbours in a section are 7919 * 16 =
      // 126,704 apart, while sections shift ids by at most 15 * 977 = 14,655, so no two posts
      // share an id.
      const id = String(730_100_000_000 + (perSection - index) * 7919 * 16 + sectionIndex * 977)
      const draft = write()
      // The chance is only drawn for sections without two columns, as the others have pictures in
      // every post.
      const isPictured = section.twoColumns || random.chance(0.55)
      const images = Array.from(
        { length: isPictured ? random.pick([1, 1, 1, 3, 3, 5]) : 0 },
        (_, i) =>
          image(
            `88${id.slice(-8)}${i}`,
            `${draft.scene}-${random.between(1, 40)}`,
            random.pick([1200, 900]),
            random.pick(section.twoColumns ? [1600, 1200, 800, 600] : [800, 1200]),
          ),
      )
      const film = random.chance(0.06) ? random.pick<Film>(['day', 'dish', 'guide']) : undefined
      const videos = film ? [video(`98${id.slice(-8)}`, film)] : []
      const isLong = ['101', '102', '112', '113'].includes(section.id) && random.chance(0.35)
      // Each paragraph is followed by the picture of the same index. Only the first four
      // paragraphs can have a heading.
      const body = draft.paragraphs.flatMap((text, i) => [
        isLong && headings[i] ? `<h3>${headings[i]}</h3>` : '',
        `<p>${text}${random.chance(0.08) ? emoji(random.pick(['微笑', '赞', '爱心', '咖啡'])) : ''}</p>`,
        images[i] ? `<p>${markImage(images[i])}</p>` : '',
      ])
      // Pictures beyond the number of paragraphs go to the end: with three paragraphs and five
      // pictures, the last two.
      const rest = images.slice(draft.paragraphs.length).map(markImage)
      // Every eighth post has the same time as the previous one, to test paging.
      const age = (index % 8 === 7 ? index - 1 : index) ** 1.5 * 95 + 12 + sectionIndex * 7
      // A few posts get 80 to 320 comments instead of at most 40, so that long threads exist too.
      const isTalk = random.chance(0.12)
      // -1 means no subject. 0 is the first subject, so the tests below compare with `< 0` instead
      // of checking for a falsy value.
      const subject = random.chance(0.16) ? random.between(0, subjectSeeds.length - 1) : -1
      // Posts 0, 3, 6 and so on of section 115 are activities, with their own template and card.
      const isActivity = section.id === '115' && index % 3 === 0
      // `lastAnswer` is at most 90% of the age, so the newest comment is never older than its
      // post. A post of 200 minutes with a draw of 50 was last answered 100 minutes ago.
      return {
        id,
        title: draft.title,
        by: random.pick(writers).maskId,
        sectionId: section.id,
        categoryId: random.pick(categoryIds(section.id)),
        cityCode: section.byRegion ? random.pick(cities.slice(1)).code : '',
        groupId: random.chance(0.3) ? String(8001 + random.between(0, groupSeeds.length - 1)) : '',
        subjectId: subject < 0 ? '' : String(6001 + subject),
        subjectCategoryId:
          subject < 0
            ? ''
            : `${6001 + subject}${random.between(1, subjectSeeds[subject][2].length)}`,
        boxId: { 103: '7001', 102: '7002', 104: '7003' }[section.id] ?? '',
        age: Math.floor(age),
        lastAnswer: Math.floor(random.between(1, 90) * (age / 100)),
        plannedComments: isTalk ? random.between(80, 320) : random.between(0, 40),
        images,
        videos,
        post: {
          templateId: isActivity ? 12 : 9,
          isHide: random.chance(0.05) ? 1 : 0,
          expireStatus: age > 20 * minutesPerDay && random.chance(0.3) ? 2 : 0,
        },
        card: isActivity
          ? { activity: { endTime: '长期有效', numEntry: random.between(3, 60), fullEntry: 0 } }
          : {},
        fields: [
          field(
            'CONTENT',
            [...videos.map(({ id }) => markVideo(id)), ...body, ...rest].join(''),
            '正文',
          ),
        ],
      }
    })
  })
}
