import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sentEvents, startClient } from '../testing/startClient'
import { getCssSelector, getNameByDom } from './selectors'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
  document.body.innerHTML = ''
  delete (window as { ZQ?: unknown }).ZQ
})

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)

async function start(config: object = {}, reply: object = {}) {
  const client = await startClient(config, reply)
  client.xqa('trackPageView', 'P1')
  await wait(1000)
  return client
}

test('the use of a control is reported with its visible label', async () => {
  const client = await start({ supports: ['se'] })
  document.body.innerHTML = '<button>发布</button>'
  const button = document.querySelector('button')!
  button.onclick = () =>
    client.xqa('trackStructEvent', { oxm_id: 'send', duration: 7, data: { a: 1 } })
  button.click()
  await wait(600)
  const [event] = sentEvents('se')
  expect(event).toMatchObject({ oxm_id: 'send', oxm_label: '发布', se_va: '7', page_code: 'P1' })
  expect(event.items).toMatchObject([{ data: { a: 1 } }, { controls: { worthState: '2' } }])
})

test('clicks on configured elements are sent with the next periodic event', async () => {
  await start(
    { supports: ['se'], version: '3.1' },
    {
      collectorElementGroup: { none: 'x', btn: ['a', 'button[class=primary][type=\\"submit\\"]'] },
    },
  )
  document.body.innerHTML =
    '<button class="big primary" type="submit"><i>图</i><span>确定</span></button><button>别的</button>'
  document.querySelector('span')!.click()
  document.querySelectorAll('button')[1].click()
  await wait(600)
  expect(sentEvents('pst')).toHaveLength(1)
  await wait(10000)
  const { appData } = sentEvents('pst')[1].items[0] as { appData: { clickDataSet: object[] } }
  expect(appData.clickDataSet).toHaveLength(1)
  expect(appData.clickDataSet).toMatchObject([
    { clickType: 'btn', name: '确定', pageCode: 'P1', nodeData: 'html > body > button > span' },
  ])
})

test("an element's selector begins at the nearest permanent id", () => {
  document.body.innerHTML = '<ul id="menu"><li></li><li></li><li id="el-7"><b></b></li></ul>'
  expect(getCssSelector(document.querySelector('b')!)).toBe('ul#menu > li:nth-of-type(3) > b')
})

test('the label of a field is its value, but never a password', () => {
  document.body.innerHTML = '<input value="amy"><input type="password" value="secret">'
  expect([...document.querySelectorAll('input')].map(getNameByDom)).toEqual(['amy', ''])
})

test('custom events are validated and sent in batches', async () => {
  const client = await start({ supports: ['customEvent'] })
  const send = (more: object = {}) =>
    client.xqa('trackCustomEvent', {
      code: 'c'.repeat(300),
      name: 'n',
      type: 'INFO',
      result: true,
      ...more,
    })
  for (const wrong of [{ type: 'WARN' }, { name: '' }, { result: 'true' }]) send(wrong)
  for (let i = 0; i < 31; i++) send({ duration: i })
  const batches = () =>
    sentEvents('opt').map((event) => ({
      eid: event.eid,
      list: event.items[0].optEventList as Record<string, unknown>[],
    }))
  await wait(600)
  expect(batches().map(({ list }) => list.length)).toEqual([30])
  await wait(10000)
  const [{ eid, list }, rest] = batches()
  expect(rest.list).toMatchObject([{ duration: 30 }])
  expect(list.every(({ pageViewId }) => pageViewId === eid)).toBe(true)
  expect(list[0].code).toHaveLength(255)
})

test('cards and searches have event types of their own', async () => {
  const client = await start({ supports: ['ss'] })
  client.xqa('trackCardView', 'PX', 'C1', { card_name: '卡', appKey: 'other' })
  client.xqa('trackCardView', 'PX', '', {})
  client.xqa('trackSiteSearch', '班车', 12, 10, {})
  client.xqa('trackSiteSearchEvent', '时刻表', 3, 1, { keyword: '班车', unique_key: 'k', odd: 1 })
  await wait(600)
  const events = sentEvents().filter(({ e }) => ['cv', 'ss', 'sse'].includes(e))
  expect(events).toMatchObject([
    { e: 'cv', aid: 'other', page_code: 'PX', card_code: 'C1' },
    { e: 'ss', keyword: '班车', result_total: '12', page_size: '10' },
    { e: 'sse', content: '时刻表', action_position: '3', page_num: '1', unique_key: 'k' },
  ])
  expect(events[1].unique_key).toBe(events[1].items[0].unique_key)
  expect(events[2].items[0]).toEqual({ keyword: '班车', unique_key: 'k' })
})

test('only the time for which a page was visible is reported, and none of it twice', async () => {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible')
  const client = await start({ supports: ['pst'] })
  await wait(3000)
  window.dispatchEvent(new Event('blur'))
  window.dispatchEvent(new Event('blur'))
  await wait(20000)
  window.dispatchEvent(new Event('focus'))
  await wait(2000)
  client.xqa('trackPageView', 'P2')
  await wait(20000)
  const stays = sentEvents('pst').reduce<Record<string, unknown>[]>((all, { items }) => {
    const { stayTimeDataSet } = items[0].appData as { stayTimeDataSet: [] }
    return all.concat(stayTimeDataSet)
  }, [])
  expect(
    stays.map(({ page_code, duration, switch_count }) => [page_code, duration, switch_count]),
  ).toEqual([
    ['P1', 4000, 1],
    ['P1', 2000, 2],
  ])
  expect(client.state.pstMap.size).toBe(1)
})

test("the messenger's version and start time are reported", async () => {
  const reply = { appId: '1', collectorUrl: 'reports.example' }
  const bodies: string[] = []
  const ZQ = {
    getAppBaseInfo: async () => ({ appName: 'host', version: '9.1' }),
    getZqPerformance: async () => ({ createApp: 100, appIsCreated: 350 }),
    getDeviceInfo: async () => ({ deviceID: 'd', deviceModel: 'm', platform: 'ios', system: '13' }),
    async fetch(url: string, options: { body: string }) {
      if (url.includes('/trackerload')) return { data: reply }
      bodies.push(options.body)
      return { data: 'ok' }
    },
  }
  Object.assign(window, { ZQ })
  await start({ platform: 'ostrel2' })
  const events = bodies.reduce<Record<string, string>[]>(
    (all, body) => all.concat(JSON.parse(body).data),
    [],
  )
  const kinds = events.map(({ e }) => e)
  expect(kinds.filter((kind) => kind === 'apm')).toHaveLength(2)
  expect(events.find(({ e }) => e === 'wv')).toMatchObject({ mav: '9.1' })
  const apm = events.find(({ e }) => e === 'apm')!
  expect(apm).toMatchObject({ mm: 'm', md: 'd', osn: 'ios', osv: '13' })
  expect(apm.co).toContain('"PeDuration":250')
})
