/*
 * Tests what a user can fill in or choose in a post: votes, enrolments, gift applications and
 * reports, and also how content that loads late takes its place. A test opens a post for a host
 * and a sandbox user, acts on it, and compares the page with the requests that were sent or with
 * its state after a reload. Faults and held responses let the service refuse, delay or lose an
 * answer at a chosen moment. A form can open in different places depending on the host, so tests
 * for several hosts find its elements through `opened`.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  opened,
  waitForToast,
  waitUntilStable,
} from './browser'

/** The summary appears late, and moves the fields below it: a tap could miss them. */
const waitForSummary = (page: Page) => page.locator('.main-build .ai-summray').waitFor()

/**
 * Returns only after the summary has appeared, where one is expected, so that a test can tap at
 * once. A post without a summary has to be added to the exception below, or this waits until the
 * timeout.
 */
async function openPost(uuid: string, host: HostName = 'browser', user = 'staff'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  // Applies to all later waits of this page that have no timeout of their own, also in the tests
  // that get the page.
  page.setDefaultTimeout(20000)
  await page.goto(address('detail', `/index?uuid=${uuid}`, host).replace('#', `&user=${user}#`))
  // The gift campaign has no summary, and guests see none.
  if (uuid !== '1014' && user !== 'guest') await waitForSummary(page)
  return page
}

/**
 * Sends the faults with the cookies of this page, so they belong to the same phone.
 */
const setFaults = (page: Page, faults: object[]) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })

/**
 * Returns the array at once and fills it while the page sends requests, so it must be called
 * before the action to observe. It keeps the parsed bodies, which lets a test check the content as
 * well as the number. Requests that only read are left out.
 */
const countRequests = (page: Page, part: string) => {
  const sent: unknown[] = []
  page.on('request', (request) => {
    if (request.method() !== 'GET' && request.url().includes(part))
      sent.push(request.postDataJSON())
  })
  return sent
}

test('a refused vote keeps the choice, and is counted once when it is sent again', async () => {
  const page = await openPost('1005')
  const sent = countRequests(page, '/vote')
  const option = page.getByRole('radio', { name: '《灯塔以北》' })
  const submit = page.locator('#autotest-detail-vote-submit')
  // The summary above the options moves them while it unfolds.
  await waitUntilStable(async () => (await option.boundingBox())?.y)
  // Another option is chosen first, so the test also shows that the second choice replaces it.
  await page.getByRole('radio', { name: '《夏日邮局》' }).tap()
  await option.tap()
  await setFaults(page, [
    { match: 'posts/1005/vote', kind: 'status', message: '稍后再试', times: 1 },
  ])
  // The wait for the toast starts together with the tap. A toast disappears again, and could be
  // gone if the test looked for it only after the tap.
  await Promise.all([waitForToast(page, '稍后再试'), submit.tap()])
  expect(await option.getAttribute('aria-checked')).toBe('true')

  // While the answer is held, the second of the two taps meets a request that is still running.
  const answer = await holdResponses(page, 'posts/1005/vote')
  await submit.tap()
  await submit.tap()
  await answer()
  await page.getByText('78票').waitFor()
  // One request was refused and one accepted. A third would mean that the second tap had voted
  // again.
  expect(sent).toHaveLength(2)
  // The service gets a list of options even if just one can be chosen.
  expect(sent[1]).toEqual([{ voteId: '61', optionIdList: [expect.any(String)] }])
  const marked = page.locator('[role="radio"][aria-checked="true"]')
  expect(await marked.allInnerTexts()).toEqual([expect.stringContaining('《灯塔以北》')])
  expect(await submit.innerText()).toBe('已投票')
})

test('a vote keeps its choice and its scroll position when the phone discards the page twice', async () => {
  const page = await openPost('1006', 'messenger')
  const option = page.getByRole('checkbox', { name: '三楼面档' })
  await option.tap()
  // The place of the option on the screen stands for the scroll position. Without a box it counts
  // as 0, which is far from the old place and so does not pass as unmoved.
  const top = async () => (await option.boundingBox())?.y ?? 0
  const before = await waitUntilStable(top)
  // Waits until the option rests, as a position in the middle of the restoring would say nothing.
  const moved = async () => Math.abs((await waitUntilStable(top)) - before)
  // Until the vote's options have loaded, comments are in their place on the screen. The page must
  // not store that the user was reading these comments.
  await page.route('**/VoteField-*.js', async (route) => {
    await page.waitForTimeout(1000)
    await route.continue()
  })
  // The second reload starts from what the first one has stored. `before` is measured once, so
  // shifts of both reloads add up and together must stay below 20 pixels.
  for (let drops = 0; drops < 2; drops++) {
    await page.reload()
    await option.waitFor()
    await expect.poll(moved).toBeLessThan(20)
  }
  // The choice is restored once the user is known.
  await expect.poll(() => option.getAttribute('aria-checked')).toBe('true')
})

test('a saved vote is reported as successful even if the response does not arrive', async () => {
  const page = await openPost('1005')
  await page.getByRole('radio', { name: '《灯塔以北》' }).tap()
  // `lose` lets the service save the vote but drops its response. The page has to find out by
  // another request that the vote has counted.
  await setFaults(page, [{ match: 'posts/1005/vote', kind: 'lose', times: 1 }])
  const submit = page.locator('#autotest-detail-vote-submit')
  await Promise.all([waitForToast(page, '投票成功'), submit.tap()])
})

test('a finished vote shows its results and cannot be changed', async () => {
  const page = await openPost('1007')
  await page.getByText('288票').waitFor()
  // `force` skips the check that the option can be used. Without it, Playwright would wait for a
  // disabled option until the timeout.
  await page.getByRole('radio', { name: '07:20' }).tap({ force: true })
  expect(await page.locator('[role="radio"][aria-checked="true"]').count()).toBe(0)
  expect(await page.locator('#autotest-detail-vote-submit').isDisabled()).toBe(true)
})

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, a user can enrol once, see the submitted form and cancel',
  async (host) => {
    const page = await openPost('1012', host)
    const sent = countRequests(page, 'enroll')
    await page.getByText('去报名').tap()
    const form = opened(page, host)
    // Builds ids from a number and an ending: `field(3, '-option-2')` finds the id that ends with
    // `field-3-option-2`.
    const field = (number: number, option = '') =>
      form.locator(`#autotest-detail-activityenrollment-field-${number}${option}`)
    const submit = form.locator('#autotest-detail-activityenrollment-submit')
    await field(1).fill('王小明')
    // Only the first field is filled, so the message has to name the next one that is missing.
    // Nothing is sent yet.
    await Promise.all([waitForToast(page, '请输入工号'), submit.tap()])
    await field(2).fill('00123456')
    await field(3, '-option-2').tap()
    await field(4, '-option-1').tap()
    await field(4, '-option-3').tap()
    await field(5).tap()
    if (host === 'browser') {
      // The back key must close the date picker, not the form.
      await page.getByText('选择日期').waitFor()
      await page.evaluate(() => window.history.back())
      await page.getByText('选择日期').waitFor({ state: 'hidden' })
      // Opens the date picker again, because its button is needed in the next step for all hosts.
      await field(5).tap()
    }
    await form.locator('#autotest-detail-activityenrollment-datepicker-submit').tap()
    // Field 6 is not filled by the test: the form can be sent with the number it starts with.
    await field(7).fill('无')
    await setFaults(page, [{ match: 'activity/enroll', kind: 'status', message: '稍后', times: 1 }])
    await Promise.all([waitForToast(page, '稍后'), submit.tap()])
    // A refusal must leave the form open with its input, so the user can send it again.
    expect(await field(1).inputValue()).toBe('王小明')
    // The service saves the enrolment, but its response does not arrive.
    await setFaults(page, [{ match: 'activity/enroll', kind: 'lose', times: 1 }])
    // The double click tries to send twice. Its second click must not start another request.
    await Promise.all([waitForToast(page, '提交成功'), submit.dblclick()])

    await page.getByText('我的报名').tap()
    // The sent form opens with the old answers, and its fields can only be read.
    await field(4, '-option-3').waitFor()
    expect(await field(4, '-option-3').getAttribute('aria-checked')).toBe('true')
    expect(await field(1).isDisabled()).toBe(true)
    await form.locator('#autotest-detail-activityenrollment-cancel').tap()
    await form.locator('.van-dialog__confirm').tap()
    await page.getByText('去报名').waitFor()
    // These are the refused enrolment, the saved one and the cancellation, whose address also
    // contains `enroll`.
    expect(sent).toHaveLength(3)
  },
  90000,
)

test('a half-filled form keeps its input after a reload and after opening another form', async () => {
  const page = await openPost('1012', 'browser')
  await page.getByText('去报名').tap()
  await page.getByLabel('姓名').fill('王小明')
  await page.getByRole('checkbox', { name: '拉伸课' }).tap()
  // Holds the answer about the user, so after the reload the page does not yet know whose input it
  // may restore.
  const answerUser = await holdResponses(page, 'users/info')
  await page.reload()
  await page.getByLabel('姓名').waitFor()
  // The saved answers are missing until the user is known: this letter must not replace them.
  await page.getByLabel('姓名').tap({ force: true })
  await page.keyboard.type('李')
  await answerUser()
  // This box is checked only by restoring the saved answers, so the name is compared after that
  // has happened.
  await page.getByRole('checkbox', { name: '拉伸课', checked: true }).waitFor()
  expect(await page.getByLabel('姓名').inputValue()).toBe('王小明')

  // The gift form removes the space at the end of this name. Only one unsent form is stored: this
  // change, which the user did not make, must not replace the enrolment form.
  const person = { nameCn: '林小舟 ', employeeNumber: '1' }
  // Answers the search for users in the browser, as the test needs a name with a space at its end.
  await page.route(/user\/suggest/, (route) =>
    route.fulfill({ json: { status: 0, data: [person] } }),
  )
  // Replaces just the part from `#` on, so the browser stays in the same document and the app
  // changes its route without a reload.
  const openOther = (uuid: string) => page.goto(page.url().replace(/#.*/, `#/index?uuid=${uuid}`))
  await openOther('1014')
  await page.getByText('立即申请礼物').tap()
  const sender = page.locator('#autotest-activity-formapplylist-1-sendname')
  await expect.poll(() => sender.inputValue()).toBe('林小舟 ')
  // Entering and leaving the field triggers the removal of the space, which is a change without
  // any typing.
  await sender.focus()
  await sender.blur()
  await expect.poll(() => sender.inputValue()).toBe('林小舟')
  await openOther('1012')
  await page.waitForTimeout(500) // no second page opens within 500 ms, to ignore double taps
  await page.getByText('去报名').tap()
  // The name can only come from the stored enrolment form, which therefore has survived the visit
  // to the gift form.
  await expect.poll(() => page.getByLabel('姓名').inputValue()).toBe('王小明')
})

test('a half-filled form is restored only for its own user, even after opening another form', async () => {
  const page = await openPost('1012')
  // Going to an address that differs only after `#` would not load the page again. The reload
  // makes sure that the form starts with nothing but stored data.
  const openReport = async (user: string) => {
    const route = address('detail', '/reportPage?uuid=1004').replace('#', `&user=${user}#`)
    await page.goto(route)
    await page.reload()
    await page.getByText('其他', { exact: true }).waitFor()
  }
  const reason = page.locator('#autotest-detail-report-reason')
  // The reason is typed before the page knows its user, which is the moment when the stored form
  // has no owner.
  const answerUser = await holdResponses(page, 'users/info')
  await openReport('staff')
  await page.getByText('其他', { exact: true }).tap()
  await reason.fill('抄袭')
  await answerUser()
  // Until the user is known, the form is saved without an owner, and any user would get it back.
  await page.waitForFunction(() => window.localStorage.getItem('unsentForm')?.includes('"userId":'))
  // Opens a second form without changing it. Just showing it must not replace the stored report.
  await page.goto(address('detail', '/index?uuid=1012'))
  await waitForSummary(page)
  await page.getByText('去报名').tap()
  await page.getByRole('spinbutton').waitFor()

  // Listens before the page opens, as the answer can arrive while `openReport` is still waiting
  // for the form.
  const known = page.waitForResponse(/users\/info/)
  await openReport('moderator')
  await known
  // Nothing signals that a form is not going to be restored, so the test gives the page some time
  // for it.
  await page.waitForTimeout(300)
  // The field for the reason appears once the last option is chosen. If it is absent, neither the
  // choice nor the text of the other user has been restored.
  expect(await reason.count()).toBe(0)
  await openReport('staff')
  await expect.poll(() => reason.inputValue()).toBe('抄袭')
})

test('a number of people above the limit is reduced and shown, and only sent with the next tap', async () => {
  const page = await openPost('1012')
  const sent = countRequests(page, 'enroll')
  await page.getByText('去报名').tap()
  const field = (number: number, part = '') =>
    page.locator(`#autotest-detail-activityenrollment-field-${number}${part}`)
  await field(1).fill('王小明')
  await field(2).fill('00123456')
  await field(3, '-option-2').tap()
  await field(4, '-option-1').tap()
  await field(5).tap()
  await page.locator('#autotest-detail-activityenrollment-datepicker-submit').tap()
  await field(7).fill('无')
  // The ending with a space selects the input inside field 6. All other fields are valid, so the
  // number is the one reason to stop the form.
  await field(6, ' input').fill('999')
  const submit = page.locator('#autotest-detail-activityenrollment-submit')
  await Promise.all([waitForToast(page, '报名人数超过限制'), submit.tap()])
  // A request that the first tap had sent by mistake would be in the list after this pause.
  await page.waitForTimeout(600)
  expect(sent).toEqual([])
  // The limit is visible in the field before anything is sent, so the user can see the new number
  // and agree with the next tap.
  expect(await field(6, ' input').inputValue()).toBe('13')
  await Promise.all([waitForToast(page, '提交成功'), submit.tap()])
})

test('a colleague can be chosen for a gift even after a reload of the search page', async () => {
  const page = await openPost('1014')
  await page.getByText('立即申请礼物').tap()
  // The forms of this campaign are numbered, and the number 1 in the id belongs to the first one.
  const row = (suffix: string) => page.locator(`#autotest-activity-formapplylist-1-${suffix}`)
  await row('withincompany').tap()
  const suggestion = page.getByPlaceholder('请填写您的留言和建议')
  // Written before the search page opens, to show at the end that the form has kept its other
  // input as well.
  await suggestion.fill('谢谢')
  await page.waitForTimeout(500) // no second page opens within 500 ms, to ignore double taps
  await row('recipientname').tap()
  await page.locator('#autotest-activity-usercard-usercn').waitFor()
  // The reload clears the memory of the page, so what the form needs afterwards must come from
  // storage.
  await page.reload()
  await page.locator('#autotest-activity-usercard-usercn').fill('00380002')
  await page.locator('#autotest-activity-usercard-name-1').tap()
  // The form joins the name and the number of the chosen person with a space.
  await expect.poll(() => row('recipientname').inputValue()).toBe('周以宁 00380002')
  expect(await suggestion.inputValue()).toBe('谢谢')
})

test('users can enrol in an activity without questions', async () => {
  const page = await (await newPhone()).newPage()
  // `properties` is null here, not an empty list, and the form has to accept that.
  const activity = JSON.stringify({ properties: null, enrolledNumber: 0, isEnrolled: false })
  const store = (data: string) => localStorage.setItem('qz_app_common_nextpage_data', data)
  // The script runs in the page before the page's own scripts, which then find the data when they
  // start. The text is passed as an argument because the function cannot see variables of the
  // test.
  await page.addInitScript(store, activity)
  const sent = countRequests(page, 'enroll')
  await page.goto(address('detail', '/activityEnrollment?uuid=1012').replace('#', '&user=staff#'))
  await page.getByRole('button', { name: '提交' }).tap()
  // Compares the whole list, so a second request would fail the test as well.
  await expect.poll(() => sent).toEqual([{ postId: '1012', applyActivityPropertiesList: [] }])
})

test('a guest who wants to enrol gets the login page instead of the form', async () => {
  const page = await openPost('1012', 'app', 'guest')
  await page.getByText('去报名').tap()
  // Turns the arguments of each recorded call to the host into text, so the patterns below find a
  // page name at any depth.
  const names = () =>
    page.evaluate(() =>
      (window as unknown as { __hostCalls: { args: unknown }[] }).__hostCalls.map(({ args }) =>
        JSON.stringify(args),
      ),
    )
  await expect.poll(async () => (await names()).some((call) => /login/.test(call))).toBe(true)
  // The call for the login page has already arrived, so a call that opens the form would be in the
  // list too if it came before it.
  expect((await names()).some((call) => /activityEnrollment/.test(call))).toBe(false)
})

test('in a browser, a guest who wants to enrol is asked to use a staff account', async () => {
  const page = await openPost('1012', 'browser', 'guest')
  // Starts to wait before the tap, since the message is a toast and disappears again.
  const message = waitForToast(page, '请使用员工账号登录后查阅')
  await Promise.all([message, page.getByText('去报名').tap()])
})

/**
 * Calls the back function of the host inside the document of the form, which can be another one
 * than that of the post.
 */
const goBack = (page: Page, host: HostName) =>
  opened(page, host).locator('body').evaluate('__host.back()')

/**
 * Searches the text of each recorded call, so the name is found wherever the call contains it.
 */
const countViews = (page: Page) =>
  page.evaluate(
    () =>
      (window as unknown as { __hostCalls: object[] }).__hostCalls.filter((call) =>
        JSON.stringify(call).includes('trackPageView'),
      ).length,
  )

test('opening a form and going back does not count as another view of the post', async () => {
  const page = await openPost('1012', 'messenger')
  // The first view must be counted before the form opens, or it could arrive later and look like a
  // second one.
  await expect.poll(() => countViews(page)).toBe(1)
  await page.getByText('去报名').tap()
  await opened(page, 'messenger').getByText('姓名').waitFor()
  await goBack(page, 'messenger')
  // A second report could come a little after the return, so the test waits before it counts
  // again.
  await page.waitForTimeout(1000)
  expect(await countViews(page)).toBe(1)
})

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, cancelling an enrolment updates the post even if the user goes back at once',
  async (host) => {
    const page = await openPost('1012', host)
    // Enrols without the form, using the same cookies as the page. The post learns about it with
    // the reload.
    await page.request.post(`${inject('origin')}/qzapi/app/user/v1/posts/activity/enroll`, {
      data: { postId: '1012', applyActivityPropertiesList: [] },
    })
    await page.reload()
    await waitForSummary(page)
    await page.getByText('我的报名').tap()
    // Long enough to go back before the response, even on a busy machine.
    await setFaults(page, [{ match: 'disenroll', kind: 'wait', ms: 6000 }])
    // Going back before the cancellation is sent would test something else. This wait places the
    // return between the request and its delayed response.
    const sent = page.waitForRequest(/disenroll/)
    await opened(page, host).locator('#autotest-detail-activityenrollment-cancel').tap()
    await opened(page, host).locator('.van-dialog__confirm').tap()
    await sent
    await goBack(page, host)
    await page.getByText('去报名').waitFor()
    // The post reports one view when it opens, and one when it reloads after the cancellation.
    if (host !== 'browser') await expect.poll(() => countViews(page)).toBe(2)
  },
)

test('a changed gift form updates the post even if the user goes back before the response', async () => {
  const page = await openPost('1014', 'app')
  const recipient = { recipientName: '周以宁', recipientUuid: '7', recipientMobile: '13800000000' }
  const [l1LocationName, l2LocationName] = ['东莞园区', '湖边服务中心']
  const place = { l1LocationId: '22', l1LocationName, l2LocationId: '221', l2LocationName }
  const card = { activityId: '8801', cardId: '2', giftId: '1', addressType: 0 }
  // Saves an application directly, so that after the reload the post offers to change it.
  await page.request.post(`${inject('origin')}/activityapi/services/api/v1/submit`, {
    data: { id: '8801', cards: [{ ...card, ...place, ...recipient }] },
  })
  await page.reload()
  await page.getByText('修改申请').tap()
  const form = opened(page, 'app')
  await form.locator('#autotest-activity-formapplylist-1-recipientmobile').fill('13900000000')
  await setFaults(page, [{ match: 'api/v1/submit', kind: 'wait', ms: 6000 }])
  const sent = page.waitForRequest(/submit/)
  await form.getByText('提交申请', { exact: true }).tap()
  // The form must have sent its change before it is left, while the response needs six more
  // seconds.
  await sent
  await goBack(page, 'app')
  // The new number can only appear after the delayed response. The default timeout of 20 seconds
  // from `openPost` leaves enough time for it.
  await page.getByText('周以宁 13900000000').waitFor()
})

test('of many jobs only three are shown until the user expands the list', async () => {
  const page = await openPost('1016')
  // Matches the beginning of the ids, so it counts the jobs that are in the page at that moment.
  const jobs = page.locator('[id^="autotest-detail-recruitment-job-"]')
  await page.getByText('岗位信息（共5条）').waitFor()
  // The heading already tells the total of five, although only three jobs are rendered.
  expect(await jobs.count()).toBe(3)
  await page.getByText('展开', { exact: true }).tap()
  await page.getByText('结构工程师').waitFor()
  await page.getByText('收起', { exact: true }).tap()
  // Repeats the count, because the list needs a moment to become short again.
  await expect.poll(() => jobs.count()).toBe(3)
})

test.each(['browser', 'app', 'legacy-app'] as const)(
  'in the %s, a gift application with a colleague as recipient is shown in the post',
  async (host) => {
    const page = await openPost('1014', host)
    await page.getByText('立即申请礼物').tap()
    const row = (suffix: string) =>
      opened(page, host).locator(`#autotest-activity-formapplylist-1-${suffix}`)
    // Compares the whole text, so a short label does not match a longer one that contains it.
    const say = (text: string) => opened(page, host).getByText(text, { exact: true })
    await row('withincompany').tap()
    // The first attempt has no gift, so the form must answer with a message instead of sending.
    await say('提交申请').tap()
    await say('请选择礼物').waitFor()
    await row('gifscard-select-2').tap()
    await row('l1locationname').tap()
    await opened(page, host).locator('.van-picker-column__item').getByText('东莞园区').tap()
    // The column still moves after the tap. Confirming before the tapped entry is selected could
    // take another place.
    await opened(page, host)
      .locator('.van-picker-column__item--selected')
      .getByText('东莞园区')
      .waitFor()
    await say('确认').tap()
    // The second part of the place was not chosen by the test: it follows from the first one.
    await say('湖边服务中心').waitFor()

    await row('recipientname').tap()
    await opened(page, host).locator('#autotest-activity-usercard-usercn').fill('00380002')
    await opened(page, host).locator('#autotest-activity-usercard-name-1').tap()
    await expect.poll(() => row('recipientname').inputValue()).toBe('周以宁 00380002')
    // The application is saved but its response is lost, and the form still has to report success.
    await setFaults(page, [{ match: 'api/v1/submit', kind: 'lose', times: 1 }])
    await say('提交申请').tap()
    await say('提交成功').waitFor()
    // In the browser the user leaves with the history, in the apps with the button of the dialog.
    if (host === 'browser') await page.goBack()
    else await opened(page, host).locator('#autotest-activity-cusdialog-confirm').tap()

    await page.getByText('修改申请').waitFor()
    // The test has not typed the phone number. It comes with the chosen colleague and has to reach
    // the post.
    await page.getByText('周以宁 00380002 13800000000').waitFor()
  },
  90000,
)

test('the gift form loads the latest application, and keeps its input while the user signs in', async () => {
  const page = await openPost('1014')
  // Changes the user only in the cookies. The open page does not notice it before it asks the
  // service again.
  const signIn = (user: string) =>
    page.context().addCookies([{ name: 'sandbox_user', value: user, url: inject('origin') }])
  await page.getByText('立即申请礼物').waitFor()
  const card = { activityId: '8801', cardId: '2', giftId: '1', addressType: 1 }
  // Saved after the post has loaded, so the post still offers a first application. The form must
  // therefore ask the service and not rely on the post.
  await page.request.post(`${inject('origin')}/activityapi/services/api/v1/submit`, {
    data: { id: '8801', cards: [{ ...card, recipientName: '妈妈' }] },
  })
  await page.getByText('立即申请礼物').tap()
  const name = page.locator('#autotest-activity-formapplylist-1-recipientname')
  await expect.poll(() => name.inputValue()).toBe('妈妈')

  await name.fill('外婆')
  await signIn('guest')
  // Choosing a place needs data from the service, which now sees a guest, so the login page
  // appears.
  await page.locator('#autotest-activity-formapplylist-1-l1locationname').tap()
  await page.locator('#autotest-activity-login').waitFor()
  await signIn('staff')
  // Acts as if the user came back from signing in elsewhere: the page takes this event as the
  // occasion to check the user again.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await name.waitFor()
  // The typed name must win here over the saved one, as the form was only covered by the login
  // page.
  expect(await name.inputValue()).toBe('外婆')
})

test('a half-filled gift form is restored, unless the service has a newer application', async () => {
  const page = await openPost('1014', 'app')
  const form = opened(page, 'app')
  const name = form.locator('#autotest-activity-formapplylist-1-recipientname')
  await page.getByText('立即申请礼物').tap()
  await name.fill('外婆')
  await page.reload()
  await page.getByText('立即申请礼物').waitFor()
  // Holds the saved application, so the form cannot yet decide between it and the stored input.
  const answer = await holdResponses(page, 'api/v1/activity')
  await page.getByText('立即申请礼物').tap()
  // Until then the form shows a loading sign and no fields that the answer could overwrite.
  await form.locator('.loading-page').waitFor()
  await answer()
  await expect.poll(() => name.inputValue()).toBe('外婆')

  const card = { activityId: '8801', cardId: '2', giftId: '1', addressType: 1 }
  // This application is newer than the stored input, so after the next reload it has to replace
  // it.
  await page.request.post(`${inject('origin')}/activityapi/services/api/v1/submit`, {
    data: { id: '8801', cards: [{ ...card, recipientName: '妈妈' }] },
  })
  // Reloads the document in which the form is open, which in the app is not that of the post.
  await form.locator('body').evaluate('location.reload()')
  await expect.poll(() => name.inputValue()).toBe('妈妈')
})

test('an error of the gift form is not shown in the post after going back', async () => {
  const page = await openPost('1014')
  await page.getByText('立即申请礼物').waitFor()
  // Has no `times`, so further attempts of the form get the same error.
  await setFaults(page, [
    { match: 'api/v1/activity', kind: 'status', status: '429', message: '人太多了' },
  ])
  await page.getByText('立即申请礼物').tap()
  await page.getByText('人太多了').waitFor()
  await page.goBack()
  await page.getByText('立即申请礼物').waitFor()
  expect(await page.getByText('人太多了').isVisible()).toBe(false)
})

test('on the PC site, the gift form replaces the post, and its search page opens above the form', async () => {
  const page = await (await newPhone()).newPage()
  await page.setViewportSize({ width: 1280, height: 900 })
  const site = `${inject('origin')}/next/detail/`
  // The site shows the post inside a frame, so all its elements are searched there.
  const post = page.frameLocator('iframe')
  const back = '#autotest-common-navbar-back'
  await page.goto(`${site}#/index?uuid=1014`)
  await post.getByText('立即申请礼物').click()
  const row = (suffix: string) => post.locator(`#autotest-activity-formapplylist-1-${suffix}`)
  await row('withincompany').click()
  await row('recipientname').click()
  // The search page has its own frame inside that of the post, while the form is found in the
  // post's frame itself.
  const search = post.frameLocator('.reply-iframe')
  await search.locator('#autotest-activity-usercard-usercn').fill('00380002')
  await search.locator('#autotest-activity-usercard-name-1').click()
  await expect.poll(() => row('recipientname').inputValue()).toBe('周以宁 00380002')
  // Leads from the form back to the post, which it had replaced.
  await post.locator(back).click()
  await post.getByText('立即申请礼物').waitFor()
})

test('a picture in the text of a campaign takes its full space before it has loaded', async () => {
  const page = await (await newPhone()).newPage()
  // The request never gets an answer, so the space can only come from what the page knows before
  // the picture has loaded.
  await page.route(/flower-9/, () => {})
  await page.goto(address('detail', '/index?uuid=1014'))
  const { width, height } = (await page.locator('.banner-contetn img').boundingBox())!
  expect(height).toBe(width)
})

test('an activity asks guests to sign in, and hides the comments from them', async () => {
  const page = await openPost('1014', 'browser', 'guest')
  // Once this message is visible, the page has recognised the guest, so the checks below do not
  // run too early.
  await page.getByText('请使用员工账号登录后查阅').waitFor()
  await expect.poll(() => page.locator('#autotest-detail-comment').isVisible()).toBe(false)
  await expect.poll(() => page.getByText('我想说').isVisible()).toBe(false)
})

// `late` is the part that appears after the rest, and `box` the element whose lower edge must stay
// where it is.
test.each([
  { uuid: '1012', late: '.activity', box: '.user-content-container' },
  { uuid: '1017', late: '.field-picture', box: '#autotest-detail-title' },
  { uuid: '1020', late: '.topic-field-attach', box: '#autotest-detail-mainbuild' },
  { uuid: '1003', late: 'footer', box: '#autotest-detail-mainbuild' },
])('content does not move when $late loads late', async ({ uuid, late, box }) => {
  const page = await (await newPhone()).newPage()
  await setFaults(page, [
    { match: '/assets/', kind: 'wait', ms: 1000 },
    // Without a summary: if its response comes late, it may move the content.
    { match: 'post/summary', kind: 'status' },
  ])
  // Measures from the start of the document in each frame, as a single look could miss a short
  // movement or the moment before the part appears.
  await page.addInitScript(
    ([late, box]) => {
      const ends: { before?: number; after?: number } = {}
      // The object on `window` is the same one that the loop changes, so the test can read the
      // latest values from outside.
      Object.assign(window, { ends })
      const look = () => {
        // Is undefined while the box does not exist yet.
        const end = document.querySelector(box)?.getBoundingClientRect().bottom
        // Each frame overwrites the last value. `before` thus keeps the edge from the last frame
        // without the late part, and `after` follows the present one. With 640, 640 and then 640
        // with the part, both are 640. If the part pushed the edge to 700, they would differ.
        ends[document.querySelector(late) ? 'after' : 'before'] = end && Math.round(end)
        window.requestAnimationFrame(look)
      }
      look()
    },
    [late, box],
  )
  await page.goto(address('detail', `/index?uuid=${uuid}`, 'app'))
  await page.locator(late).waitFor()
  await page.locator(box).first().waitFor()
  // Leaves some frames in which a movement could still show up in `after`.
  await page.waitForTimeout(300)
  const { before, after } = await page.evaluate(
    () => (window as unknown as { ends: { before: number; after: number } }).ends,
  )
  // If the box had appeared together with the late part, there would be no earlier edge, and the
  // comparison would prove nothing.
  expect(before).toBeGreaterThan(0)
  expect(after).toBe(before)
})

test('opening a form shows a loading sign while its script loads', async () => {
  const page = await openPost('1012')
  const button = page.locator('#autotest-detail-activity-wantsignup')
  await button.waitFor()
  // Held only after the post is complete, so the script of the form is what the tap has to wait
  // for.
  const answer = await holdResponses(page, 'EnrollmentPage')
  const sign = page.locator('.qz-full-loading .loading-box')
  await button.tap()
  await sign.waitFor()
  await answer()
  await page.getByText('请选择上次跑步日期').waitFor()
  // The sign must also go away again, and not stay above the finished form.
  await sign.waitFor({ state: 'detached' })
})
