import { publishApi } from '../../core/api/publishApi'
import { isCreatedSince } from '../../core/requests/confirmChange'
import type { Composer } from './composer'
import { getTemplateFieldValues } from './fieldViews'

const plain = (title: unknown) => String(title ?? '').replace(/\s/g, '')

/** Address of the post, when it has stood among the user's own since `sentAt`. */
export async function findPublished(composer: Composer, sentAt: number): Promise<string> {
  const fields = getTemplateFieldValues(composer)
  const title = plain(fields.find(({ fieldType }) => /^TITLE/.test(fieldType))?.fieldValue)
  if (!title) return ''
  const { data } = await publishApi.getMyPostList({
    lastCreatedTime: '',
    lastPostId: '',
    // Under any of the user's masks: a reopened draft begins with another one.
    maskId: '',
    limit: 20,
  })
  const post = (Array.isArray(data) ? data : []).find(
    (item) => plain(item.title) === title && isCreatedSince(sentAt, item.creationDate),
  )
  return post ? post.pexUrl || post.url : ''
}
