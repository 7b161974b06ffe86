/*
 * Runs the composer from loading its configuration to publishing, with the API, navigation and the
 * dialog mocked, while draft storage and the search for published posts run for real. `begin`
 * plays a user who starts a post, `reopen` one who comes back to a draft on a new page, and
 * `write` takes the place of the editor. Tests then change what the service answers and check what
 * was sent, where the page went and which drafts are left. The defaults set before each test
 * describe a service that accepts posts and lists none, so a test overrides just what it is about.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { host } from '#host'
import { confirmDialog } from '../../components/overlays/confirmDialog'
import { postLoadApi } from '../../core/api/postLoadApi'
import { publishApi } from '../../core/api/publishApi'
import { closePage, navigateTo } from '../../core/navigation'
import type {
  CirclePosting,
  FieldType,
  Mask,
  Post,
  PostCardItem,
  PostingEntry,
  PostingSection,
  PostTemplate,
  UserInfo,
} from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { networkAvailable } from '../../core/state/network'
import { applyUserInfo } from '../../core/user/user'
import { checkNext } from './checkNext'
import { confirmTemplate, selectSectionCategory, setTemplate } from './choices'
import { type Composer, createComposer } from './composer'
import { loadSectionPostConfig } from './configuration'
import { autoSaveDraft, discardChanges, draftStore, hasUnsavedChanges } from './drafts'
import { findDraftField } from './fieldViews'
import { findPublished } from './findPublished'
import { initPost } from './initPost'
import { convertNativeDraftFields } from './nativeDrafts'
import { openDraft } from './openDraft'
import { publishPost } from './publishPost'
import { buildPublishRequest } from './publishRequest'

// `pageCloser` hands out the same mock as `closePage`, so one count covers both ways of closing.
// The mock is created inside the factory because Vitest moves `vi.mock` above the other code of
// the file.
vi.mock('../../core/navigation', () => {
  const closePage = vi.fn()
  return { closePage, pageCloser: () => closePage, navigateTo: vi.fn() }
})
// Until a test sets an answer, the dialog returns undefined, which `publishPost` treats as a
// refusal: a question that a test didn't expect stops the sending.
vi.mock('../../components/overlays/confirmDialog', () => ({ confirmDialog: vi.fn() }))

/**
 * The cast lets tests pass null as data, which is how a refusal arrives.
 */
const answer = <T>(data: T, status = '0', message = '') =>
  ({ status, message, data }) as ResponseEnvelope<NonNullable<T>>

/**
 * Field ids are the template id plus a digit: template 9 has the fields 91 and 92. `write` builds
 * its ids in the same way, so its values belong to these fields.
 */
const template = (templateId: string): PostTemplate => ({
  templateId,
  typeName: `T${templateId}`,
  fields: [
    { fieldId: `${templateId}1`, fieldType: 'TITLE_HASHTAG' },
    { fieldId: `${templateId}2`, fieldType: 'CONTENT' },
  ] as PostTemplate['fields'],
})
/**
 * Both sections have a tag for category c1, but with ids of their own. A test can thus tell
 * whether the tag of the right section was taken: c1 in s2 must give s2-tag.
 */
const sections = ['s1', 's2'].map((id) => ({
  id,
  sectionName: id,
  tags: [{ id: `${id}-tag`, name: 'tag', associatedCategoryId: 'c1' }],
  postTagRequired: 0,
  guestVisible: 1,
})) as PostingSection[]
const entries: PostingEntry[] = ['9', '10'].map((id) => ({
  postType: template(id),
  sectionList: sections,
}))

/**
 * Registers views for the title and the content, as no editor is rendered. The ids are computed
 * when a value is read, so they follow a later change of template.
 */
function write(composer: Composer, title: string, emoji = ''): void {
  composer.fieldViews.set('TITLE_HASHTAG', {
    getFieldValue: () => ({
      fieldId: `${composer.currentTemplateId}1`,
      fieldType: 'TITLE_HASHTAG',
      fieldValue: title,
    }),
    // An empty title isn't worth a draft.
    isSaveDraft: () => title !== '',
  })
  composer.fieldViews.set('CONTENT', {
    // The content has two forms: an object with HTML for drafts and plain text for publishing.
    // `emoji` goes into the draft form alone, so a test can edit a draft while the text to publish
    // stays the same.
    getFieldValue: (isDraft) => ({
      fieldId: `${composer.currentTemplateId}2`,
      fieldType: 'CONTENT',
      fieldValue: isDraft ? { innerHTML: `<p>正文${emoji}</p>` } : '正文',
    }),
  })
}

const masks = [
  { maskId: 'm1', maskName: '林晓舟', isDefault: 1 },
  { maskId: 'm2', maskName: '橘子汽水' },
] as Mask[]
/**
 * The names load separately from the configuration. A test that published before they arrive would
 * stop without sending anything.
 */
const untilMaskShown = (composer: Composer) =>
  vi.waitFor(() => expect(composer.postMask.maskName).toBeTruthy())

/**
 * The configuration must be loaded before a template can be confirmed. Without `query.id`, the
 * composer picks the section itself.
 */
async function begin(query: Record<string, string> = {}, title = '标题'): Promise<Composer> {
  const composer = createComposer(query)
  await loadSectionPostConfig(composer, query.id)
  confirmTemplate(composer)
  write(composer, title)
  await untilMaskShown(composer)
  return composer
}
/**
 * Uses a new composer, so whatever it knows about the earlier attempt must come from storage. The
 * title is written again because the new composer has no views yet.
 */
async function reopen({ postResourceId }: Composer, title: string): Promise<Composer> {
  const composer = createComposer()
  await openDraft(composer, postResourceId)
  write(composer, title)
  await untilMaskShown(composer)
  return composer
}
const postWith = (fieldType: string, fieldValue: string, images: object[] = []) =>
  answer({ fields: [{ fieldType, fieldValue }], images } as Post)
/** A response with one post in the user's own list, which has appeared just now. */
const listWith = (title: string) =>
  answer([{ postId: '1', title, creationDate: Date.now(), url: '/p/1' } as PostCardItem])
/**
 * Gives false if the page can't be read, so a failed read can't pass for an empty list of drafts.
 */
const storedTitles = async () => {
  const page = await draftStore.readPage({ pageIndex: 0 })
  return page.ok && page.list.map(({ title }) => title)
}

beforeEach(() => {
  // Drafts belong to a user, so someone must be logged in before a test stores one.
  applyUserInfo({ status: '0', data: { userId: '1' } as UserInfo })
  // Restoring removes the spies of the previous test, and clearing resets the call counts of the
  // mocks made by the factories above. Both must come before the new spies are set.
  vi.restoreAllMocks()
  vi.clearAllMocks()
  window.localStorage.clear()
  window.sessionStorage.clear()
  vi.spyOn(publishApi, 'getSectionPostInfo').mockResolvedValue(answer(entries))
  vi.spyOn(publishApi, 'getPostMasks').mockResolvedValue(answer(masks))
  vi.spyOn(publishApi, 'getMyPostList').mockResolvedValue(answer([]))
  // This is the text that `write` publishes. A test that puts a post with the right title into the
  // list thereby gets a full match, unless it changes this answer.
  vi.spyOn(postLoadApi, 'getTopDetail').mockResolvedValue(postWith('CONTENT', '正文'))
  // With the flag at 0 there is no ban to ask about, and the check passes without a dialog.
  vi.spyOn(publishApi, 'sectionPostCheck').mockResolvedValue(answer({ estopFlag: 0 }))
})

// The URL names category c1, but the request must carry the id of the tag that belongs to it in
// s2.
test('the section and category in the URL are selected and sent', async () => {
  const composer = await begin({ id: 's2', categoryId: 'c1' })
  expect(buildPublishRequest(composer)).toMatchObject({
    resourceId: 's2-tag',
    resourceType: 'TAG',
    templateId: '9',
    sectionId: 's2',
    isHide: 1,
    isForbidComment: 0,
    fields: [
      { fieldId: '91', fieldType: 'TITLE_HASHTAG', fieldValue: '标题' },
      { fieldId: '92', fieldType: 'CONTENT', fieldValue: '正文' },
    ],
  })
})

test('a post in a group is sent with its category, also after reopening its draft', async () => {
  const posting = {
    groupInfo: { groupId: 'g1', name: '跑团', categories: [{ id: 'g1-2', categoryName: '经验' }] },
    sectionInfo: { id: 's9', postTypeList: [template('9')] },
  } as CirclePosting
  // The group has a section of its own, s9, which must win over the composer's current section in
  // the request.
  vi.spyOn(publishApi, 'getGroupPostInfo').mockResolvedValue(answer(posting))
  const composer = createComposer({ type: '2', id: 'g1' })
  await initPost(composer)
  confirmTemplate(composer)
  write(composer, '标题')
  selectSectionCategory(composer, posting.sectionInfo, posting.groupInfo.categories[0])
  const sent = { groupId: 'g1', groupCategoryId: 'g1-2', sectionId: 's9' }
  expect(buildPublishRequest(composer)).toMatchObject(sent)

  await autoSaveDraft(composer)
  // The new composer gets nothing but the id of the draft. Scope, group and category must come
  // from storage, and the group's configuration is requested again with the stored id.
  const reopened = createComposer({ draftsId: composer.postResourceId })
  await initPost(reopened)
  expect(publishApi.getGroupPostInfo).toHaveBeenLastCalledWith('g1')
  expect(buildPublishRequest(reopened)).toMatchObject(sent)
})

// The first `begin` leaves a cached configuration, so the second page is usable while its own
// request is still waiting. The user chooses type 10 in that gap, and the late answer must not put
// back type 9.
test('a configuration that loads late keeps the chosen type of post', async () => {
  await begin() // fills the cache
  // The executor of the promise replaces this function, so the test decides when the answer
  // arrives.
  let arrive = (_: ResponseEnvelope<PostingEntry[]>) => {}
  vi.mocked(publishApi.getSectionPostInfo).mockReturnValue(
    new Promise((resolve) => (arrive = resolve)),
  )
  const composer = createComposer({ id: 's1' })
  const loading = loadSectionPostConfig(composer, 's1')
  await vi.waitFor(() => expect(composer.isDataLoaded).toBe(true))
  composer.isTemplateChosen = true
  setTemplate(composer, '10')
  confirmTemplate(composer)
  arrive(answer(entries))
  await loading
  // The id and the template object are stored separately, and both must still belong to type 10.
  expect([composer.currentTemplateId, composer.currentTemplate.templateId]).toEqual(['10', '10'])
})

test.each([
  { status: '47000', toast: '很抱歉，您暂无发帖权限' },
  { status: '55004', toast: '很抱歉，您暂无可用发帖类别' },
  { status: '', toast: '发帖失败' },
])('without a configuration the page closes (status $status)', async ({ status, toast }) => {
  vi.mocked(publishApi.getSectionPostInfo).mockResolvedValue(answer(null, status))
  const showToast = vi.spyOn(host, 'showToastMessage')
  await loadSectionPostConfig(createComposer())
  expect(showToast).toHaveBeenCalledWith({ message: toast })
  expect(closePage).toHaveBeenCalledOnce()
})

test('two quick taps publish one post, and its draft is deleted', async () => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer({ url: '/p/1' }))
  const composer = await begin()
  await autoSaveDraft(composer)
  // The second tap comes while the first is still being handled, the third after the post is
  // finished. Neither may send.
  await Promise.all([publishPost(composer), publishPost(composer)])
  await publishPost(composer)
  expect(send).toHaveBeenCalledOnce()
  expect(navigateTo).toHaveBeenCalledWith({ url: '/p/1', routerType: 'replace' })
  // `publishPost` doesn't wait for the draft to be deleted, so the test has to poll.
  await vi.waitFor(async () => expect(await storedTitles()).toEqual([]))
})

test('if the network fails right after publishing, the page closes without a question', async () => {
  // The network drops while the request is under way: the post is published, but its page can't be
  // opened. The test must switch the network on again, because this state is shared by all tests
  // in the file.
  vi.spyOn(publishApi, 'sectionPost').mockImplementation(async () => {
    networkAvailable.value = false
    return answer({ url: '/p/1' })
  })
  onTestFinished(() => void (networkAvailable.value = true))
  const composer = await begin()
  await publishPost(composer)
  expect(navigateTo).not.toHaveBeenCalled()
  expect(closePage).toHaveBeenCalledOnce()
  // The post is out, so closing must not ask whether to keep it as a draft.
  expect(hasUnsavedChanges(composer)).toBe(false)
})

// If the draft can't be stored, the open page holds the last copy of the text and has to stay.
test.each([
  { stores: true, closes: 1, titles: ['新的', '旧的'] },
  { stores: false, closes: 0, titles: ['旧的'] },
])('a refused post closes the page only if its draft is saved: $stores', async (expected) => {
  await autoSaveDraft(await begin({}, '旧的'))
  vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer(null, '500'))
  // The list has a post with the same title and text. Status 500 counts as an answer, so `send`
  // must not look for the post and take this one for its result.
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('新的'))
  const composer = await begin({}, '新的')
  // Storage fails from here on. The older draft was stored before, so it stays in the list in both
  // cases.
  if (!expected.stores) vi.spyOn(host, 'setAppStorage').mockResolvedValue(false)
  await publishPost(composer)
  expect(closePage).toHaveBeenCalledTimes(expected.closes)
  expect(await storedTitles()).toEqual(expected.titles)
})

// Both statuses leave open whether the post was published. The cases cover the three moments at
// which it is looked up: right after the request, when the draft is opened, and before a second
// request.
test.each([
  { status: '2300028', appears: 'at once' },
  { status: '504', appears: 'before its draft is opened' },
  { status: '504', appears: 'before it is sent again' },
])('after status $status, a post that appears $appears is not sent twice', async (attempt) => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer(null, attempt.status))
  const appear = () => vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('标题'))
  // The post is listed even before the first attempt, yet it isn't taken for a result then,
  // because no request has gone unanswered so far.
  if (attempt.appears === 'at once') appear()
  const first = await begin()
  // Unless the post was found, this stores the draft together with the fact that a request is
  // unanswered, which the later steps depend on.
  await publishPost(first)

  if (attempt.appears === 'before its draft is opened') {
    appear()
    await initPost(createComposer({ draftsId: first.postResourceId }))
  }
  if (attempt.appears === 'before it is sent again') {
    const composer = await reopen(first, '标题')
    appear()
    await publishPost(composer)
  }
  expect(send).toHaveBeenCalledOnce()
  expect(navigateTo).toHaveBeenCalledWith({ url: '/p/1', routerType: 'replace' })
  await vi.waitFor(async () => expect(await storedTitles()).toEqual([]))
})

test('a draft that was edited after sending is not replaced by its earlier version', async () => {
  vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer(null, '504'))
  const first = await begin()
  await publishPost(first)
  const composer = await reopen(first, '标题')
  // The emoji changes the draft but not the text to publish, so the change shows only if the
  // stored draft itself is compared. Opening the earlier post would lose the edit.
  write(composer, '标题', '<img alt="[emoji:5]">')
  await autoSaveDraft(composer)
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('标题'))
  await reopen(first, '标题')
  expect(navigateTo).not.toHaveBeenCalled()
  expect(await storedTitles()).toEqual(['标题'])
})

test('a post without response is not sent twice if its draft could not be stored', async () => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer(null, '504'))
  // With no stored draft, the page stays open and the composer alone remembers the unanswered
  // request. The second tap must find the post through that.
  vi.spyOn(host, 'setAppStorage').mockResolvedValue(false)
  const composer = await begin()
  await publishPost(composer)
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('标题'))
  await publishPost(composer)
  expect(send).toHaveBeenCalledOnce()
})

test.each([
  { doubt: 'the own posts fail to load', loads: false },
  { doubt: 'another post has the same title', loads: true },
])('without a response, a post is sent again only with consent if $doubt', async ({ loads }) => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer(null, '2300028'))
  // In both cases `findPublished` can't decide: either there is no list, or the title matches
  // while the text differs. It then returns undefined, which makes `publishPost` ask.
  const list = loads ? listWith('标题') : answer(null, '')
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(list)
  vi.mocked(postLoadApi.getTopDetail).mockResolvedValue(postWith('CONTENT', '别的'))
  const first = await begin()
  await publishPost(first)
  const composer = await reopen(first, '标题')
  // Refusing must leave everything as it was: nothing is sent and the draft stays.
  vi.mocked(confirmDialog).mockResolvedValue(false)
  await publishPost(composer)
  expect(send).toHaveBeenCalledOnce()
  expect(await storedTitles()).toEqual(['标题'])

  vi.mocked(confirmDialog).mockResolvedValue(true)
  send.mockResolvedValue(answer({ url: '/p/2' }))
  await publishPost(composer)
  // Comparing the complete list of calls also proves that the earlier attempts opened no post.
  expect(vi.mocked(navigateTo).mock.calls).toEqual([[{ url: '/p/2', routerType: 'replace' }]])
})

const emoji = '<img data="5" class="editor-emoji">'
const picture = {
  innerHTML: '<qz-editor-img id="a">',
  imgList: [{ id: 'a', uploadRes: { id: '7' } }],
}
// Each row pairs a draft field with the post that the service returns. In the first, the mention,
// the kind of space, the zero-width character and the line break are all written differently, but
// the words are equal. The vote arrives as text, wrapped in an object and with an added id.
// Pictures are compared by upload id: 7 matches 7, while 8 gives undefined.
test.each([
  {
    type: 'CONTENT',
    draft: { innerHTML: `<p>@小满&nbsp;早${emoji}\u200b</p><p>1 &lt; 2</p>` },
    post: postWith('CONTENT', '[at::::maskName=小满::::maskId=7::::] 早[emoji:5]<br>1 &lt; 2'),
    url: '/p/1',
  },
  {
    type: 'VOTE',
    draft: [{ subject: '去哪', options: [{ text: 'A' }, { text: 'B' }] }],
    post: postWith(
      'VOTE',
      '{"votes":[{"id":"1","subject":"去哪","options":[{"text":"A"},{"text":"B"}]}]}',
    ),
    url: '/p/1',
  },
  { type: 'CONTENT', draft: picture, post: postWith('CONTENT', '', [{ id: '7' }]), url: '/p/1' },
  { type: 'CONTENT', draft: picture, post: postWith('CONTENT', '', [{ id: '8' }]), url: undefined },
])('a published post is recognised by its words and pictures (%#)', async (example) => {
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('标题'))
  vi.mocked(postLoadApi.getTopDetail).mockResolvedValue(example.post)
  const composer = createComposer()
  // Stands for a request that was sent just now and got no response.
  composer.unansweredSince = Date.now()
  const draft = [
    { fieldId: '1', fieldType: 'TITLE_HASHTAG' as const, fieldValue: '标题' },
    { fieldId: '2', fieldType: example.type as FieldType, fieldValue: example.draft },
  ]
  expect(await findPublished(composer, draft)).toBe(example.url)
})

/** Sets the names (masks) that each section allows. Requests for other sections get no response. */
const offerMasks = (lists: Record<string, Mask[]>) =>
  vi
    .mocked(publishApi.getPostMasks)
    .mockImplementation(async (id) => (lists[id] ? answer(lists[id]) : answer(null, '')))

test('if a section does not allow the chosen name, its default name is shown before publishing', async () => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer({ url: '/p/1' }))
  const composer = await begin()
  // The user has chosen m2, which s2 doesn't offer. Changing the section therefore changes the
  // name, and the first tap may only show the new one.
  composer.postMask = masks[1]
  offerMasks({ s2: [masks[0]] })
  selectSectionCategory(composer, sections[1], null)
  await publishPost(composer)
  expect(send).not.toHaveBeenCalled()
  expect(composer.postMask.maskName).toBe('林晓舟')
  await publishPost(composer) // a second tap, too quick to have read the new name
  expect(send).not.toHaveBeenCalled()
  // Moves the clock on by a second, long enough to count as having read the name. The argument
  // still gets the real time, because the spy has no value of its own yet.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000)
  await publishPost(composer)
  expect(send).toHaveBeenCalledWith(expect.objectContaining({ sectionId: 's2', maskId: 'm1' }))
})

test('nothing is published if the names to publish under fail to load', async () => {
  const send = vi.spyOn(publishApi, 'sectionPost')
  offerMasks({})
  // `begin` can't be used here: it waits for a name, and none will arrive.
  const composer = createComposer()
  await loadSectionPostConfig(composer)
  confirmTemplate(composer)
  write(composer, '标题')
  await publishPost(composer)
  expect(send).not.toHaveBeenCalled()
})

// The draft was written under m2. If the section still offers it, the post goes out with that name
// and the stored options. If it offers m1 alone, the post must not switch to that name silently.
test.each([
  { offered: masks, sent: [{ maskId: 'm2', isInvisible: 1, isForbidComment: 0 }] },
  { offered: [masks[0]], sent: [] },
])('a draft is published under its chosen name or not at all (%#)', async ({ offered, sent }) => {
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer({ url: '/p/1' }))
  const first = await begin()
  first.postMask = masks[1]
  first.postOptionFlags.find(({ key }) => key === 'allowSetInvisible')!.isOn = true
  await autoSaveDraft(first)
  offerMasks({ s1: offered })
  const composer = createComposer()
  await openDraft(composer, first.postResourceId)
  write(composer, '标题')
  // Waits until the names of s1 have been applied, so that the second row tests a name that is
  // refused and not a list that is late.
  await vi.waitFor(() => expect(composer.maskSectionId).toBe('s1'))
  await publishPost(composer)
  // `toMatchObject` also compares the length of arrays, so an empty `sent` means that there was no
  // request.
  expect(send.mock.calls.map(([post]) => post)).toMatchObject(sent)
})

test('a page does not overwrite or delete changes that another page made to its draft', async () => {
  const older = await begin({}, '旧的')
  await autoSaveDraft(older)
  const newer = await reopen(older, '新的')
  await autoSaveDraft(newer)
  // Nothing has changed on the older page since it last saved, so this must not write its old text
  // over the newer one.
  await autoSaveDraft(older)
  expect(await storedTitles()).toEqual(['新的'])
  write(older, '旧的，改过')
  await autoSaveDraft(older)
  // Now both pages have changes of their own. The older page stores its text as a separate draft,
  // and discarding removes just that one.
  expect(await storedTitles()).toEqual(['旧的，改过', '新的'])
  await discardChanges(older)
  expect(await storedTitles()).toEqual(['新的'])
})

test('a post is not sent again if the page was reloaded before the response', async () => {
  // The promise stays pending, like a request whose page is unloaded before the response. The
  // draft must be stored by then, and it must say that a request is under way, or the reloaded
  // page wouldn't look for the post.
  const send = vi.spyOn(publishApi, 'sectionPost').mockReturnValue(new Promise(() => {}))
  const first = await begin()
  void publishPost(first)
  await vi.waitFor(async () => expect(await storedTitles()).toEqual(['标题']))
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(listWith('标题'))
  await initPost(createComposer({ draftsId: first.postResourceId }))
  expect(send).toHaveBeenCalledOnce()
  expect(navigateTo).toHaveBeenCalledWith({ url: '/p/1', routerType: 'replace' })
})

test('a failed post is not mistaken for an earlier one with the same title', async () => {
  // The first post succeeds and is noted as published. The list then shows it under another URL,
  // so it must be recognised by its id, 77. Otherwise the second, failed post would count as
  // published and its draft would be deleted.
  const send = vi.spyOn(publishApi, 'sectionPost').mockResolvedValue(answer({ url: '/p?id=77' }))
  await publishPost(await begin({}, '本周小结'))
  const before = { postId: '77', title: '本周小结', creationDate: Date.now(), url: '/p/77' }
  vi.mocked(publishApi.getMyPostList).mockResolvedValue(answer([before as PostCardItem]))
  send.mockResolvedValue(answer(null, ''))
  await publishPost(await begin({}, '本周小结'))
  expect(await storedTitles()).toEqual(['本周小结'])
})

test('drafts are listed and opened only for the user who wrote them', async () => {
  const first = await begin()
  await autoSaveDraft(first)
  applyUserInfo({ status: '0', data: { userId: '2' } as UserInfo })
  expect(await storedTitles()).toEqual([])
  // The page of the first user is still open after the change of user. Saving there must not put
  // the text among the drafts of the second user.
  write(first, '改过')
  await autoSaveDraft(first)
  expect(await storedTitles(), 'the page is still open').toEqual([])
  const composer = createComposer()
  await openDraft(composer, first.postResourceId)
  expect(composer.draftsData).toBeNull()
  applyUserInfo({ status: '0', data: { userId: '' } as UserInfo })
  expect(await draftStore.readPage({ pageIndex: 0 })).toEqual({ ok: false, needsLogin: true })
})

test('discarding the changes to a draft restores its earlier content', async () => {
  const first = await begin({ id: 's2', categoryId: 'c1' }, '原来')
  await autoSaveDraft(first)

  const composer = createComposer()
  await openDraft(composer, first.postResourceId)
  expect(composer.currentSection.id).toBe('s2')
  expect(composer.currentCategory?.id).toBe('s2-tag')
  expect(findDraftField(composer, template('9').fields[0])?.fieldValue).toBe('原来')
  // Writing the same title again is no change, as the comparison is about content and not about
  // whether a view was touched.
  write(composer, '原来')
  expect(hasUnsavedChanges(composer)).toBe(false)

  write(composer, '改过')
  await autoSaveDraft(composer)
  // Saving replaces the draft instead of adding one, so the composer must keep the content it
  // opened in order to restore it.
  expect(await storedTitles()).toEqual(['改过'])
  await discardChanges(composer)
  expect(await storedTitles()).toEqual(['原来'])
})

test('discarding the changes does not restore a draft that another page has removed', async () => {
  const first = await begin({}, '原来')
  await autoSaveDraft(first)
  const composer = await reopen(first, '改过')
  await autoSaveDraft(composer)
  // Removed as if on another page. Restoring the earlier content now would bring back a draft that
  // the user has deleted.
  await draftStore.remove([first.postResourceId])
  await discardChanges(composer)
  expect(await storedTitles()).toEqual([])
})

// Opening a draft rewrites its markup: an emoji gets a new source and another order of attributes,
// and a picture loses its upload data and gains a local path. What the user sees is the same, so
// leaving must not ask about changes.
test.each([
  {
    what: 'an emoji',
    before: '<p>早<img src="/old" id="e1" alt="[emoji:5]" data="5" class="editor-emoji"></p>',
    after: '<p>早<img id="e1" alt="[emoji:5]" class="editor-emoji" src="/new" data="5"></p>',
  },
  {
    what: 'a picture',
    before: [{ id: 'p1', fileName: 'a.jpg', uploadState: 1, imgId: '7', width: 80 }],
    after: [{ id: 'p1', fileName: 'a.jpg', uploadState: 0, localPath: '/copy/a.jpg' }],
  },
])('opening a draft with $what does not count as a change', async ({ before, after }) => {
  const show = (composer: Composer, fieldValue: unknown) =>
    composer.fieldViews.set('CONTENT', {
      getFieldValue: () => ({ fieldId: '92', fieldType: 'CONTENT', fieldValue }),
      isSaveDraft: () => true,
    })
  const first = await begin()
  show(first, before)
  await autoSaveDraft(first)
  const composer = createComposer()
  await openDraft(composer, first.postResourceId)
  show(composer, after)
  expect(hasUnsavedChanges(composer)).toBe(false)
  // Removing the content is a real change. This makes sure that the comparison doesn't simply
  // ignore the field.
  show(composer, [])
  expect(hasUnsavedChanges(composer)).toBe(true)
})

test('a draft for a group that accepts no more posts shows its text and the reason', async () => {
  const refusal = answer<CirclePosting | null>(null, '55004', '圈子已关闭')
  vi.spyOn(publishApi, 'getGroupPostInfo').mockResolvedValue(refusal)
  const first = await begin()
  // The draft is turned into a group post by hand, so that the group's refusal is met first when
  // the draft is opened.
  first.postScope = 'group'
  first.groupInfoData = { groupId: 'g1' }
  await autoSaveDraft(first)

  const composer = createComposer()
  await openDraft(composer, first.postResourceId)
  // For a new post the same status closes the page. Here the user must still be able to read and
  // copy the text, so only the next step is blocked, with the message from the service.
  expect(composer.hasFailed).toBe(false)
  expect(findDraftField(composer, template('9').fields[0])?.fieldValue).toBe('标题')
  expect(checkNext(composer)).toEqual({ canNext: false, message: '圈子已关闭' })
})

// Each box in the text holds the place of a span, and `start` is its index: the emoji is at 1 and
// the picture at 3. The spans are listed in reverse, so they must be matched by index and not by
// order. The angle brackets that the user typed have to come out escaped, and the line feed as a
// line break.
test('a draft from the community app keeps the text around its pictures, also special characters', () => {
  const spans = [
    { type: 'ImageCustomSpan', draftValue: '/a/b.jpg', start: 3 },
    { type: 'EmojiCustomSpan', draftValue: '12', start: 1 },
  ]
  const [{ fieldValue }] = convertNativeDraftFields([
    {
      fieldId: '1',
      fieldType: 'CONTENT',
      fieldValue: '早□上□<b>\n好',
      options: [{ optionValue: JSON.stringify(spans) }],
    },
  ])
  const { innerHTML, imgList } = fieldValue as { innerHTML: string; imgList: { id: string }[] }
  // The emoji's markup and the generated picture id are swapped for fixed signs, which leaves the
  // text and the order to compare.
  expect(innerHTML.replace(/<img[^>]*data="12"[^>]*>/, '☺').replace(imgList[0].id, 'ID')).toBe(
    '早☺上<qz-editor-img contenteditable="false" id="ID"></qz-editor-img>&lt;b&gt;<br>好',
  )
})
