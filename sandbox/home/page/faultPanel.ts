/*
 * Controls the faults that the sandbox's server simulates: slow, lost or failing responses. The
 * form and the buttons send requests to the server, and the list is redrawn from the faults in its
 * response, so it shows the server's state and not what the form assumes. Faults set earlier are
 * therefore still listed after this page is reloaded.
 */
import type { Fault } from '../../services/faults'
import { bilingual, create } from './dom'

/**
 * The order matters only within this page: the form uses the position of an entry as the value of
 * its option.
 */
const troubles: [string, Fault][] = [
  ['慢 2 秒 / 2 s late', { kind: 'wait', ms: 2000 }],
  ['慢 9 秒 / 9 s late', { kind: 'wait', ms: 9000 }],
  ['慢 16 秒（超时） / Timeout', { kind: 'wait', ms: 16000 }],
  ['断开连接 / Connection closed', { kind: 'drop' }],
  ['已处理，但回答丢失 / Response lost', { kind: 'lose' }],
  ['HTTP 500', { kind: 'http500' }],
  ['HTTP 500，没有内容 / Empty', { kind: 'http500empty' }],
  ['回答不是 JSON / Not JSON', { kind: 'notjson' }],
  ['55000 未登录 / Not signed in', { kind: 'status', status: '55000' }],
  ['47000 没有权限 / No permission', { kind: 'status', status: '47000' }],
  ['55004 内容不可见 / Content hidden', { kind: 'status', status: '55004' }],
  ['47001 用户停用 / User disabled', { kind: 'status', status: '47001' }],
  ['47004 令牌过期 / Token expired', { kind: 'status', status: '47004' }],
  ['69005 帖子已删除 / Post deleted', { kind: 'status', status: '69005' }],
  ['55603 审核不通过 / Rejected by review', { kind: 'status', status: '55603' }],
]

const suggestions = [
  '/assets/',
  '/posts/',
  '/comment/',
  '/users/info',
  '/configuration',
  '/hotlist/',
  'POST ',
]

/**
 * A response with null as its data counts as an empty list.
 */
const send = async (method: string, address: string, body?: unknown): Promise<Fault[]> => {
  const response = await fetch(address, {
    method,
    headers: { 'Content-Type': 'application/json' },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  const { data } = (await response.json()) as { data: Fault[] | null }
  return data ?? []
}

/**
 * Finds the label by kind, delay and status, and ignores the address and the number of times. `{
 * kind: 'wait', ms: 2000, match: '/posts/' }` gets the label for 2 s; a combination that isn't in
 * `troubles` shows its bare kind.
 */
const nameOf = (fault: Fault): string => {
  const isSame = ([, { kind, ms, status }]: [string, Fault]) =>
    kind === fault.kind && ms === fault.ms && status === fault.status
  return troubles.find(isSame)?.[0] ?? fault.kind
}

export function showFaults(panel: HTMLElement): void {
  const active = create('ul', { className: 'active' })
  // Faults without `times` apply until they are removed. Those with 0 times left are used up and
  // no longer listed.
  const list = (faults: Fault[]) => {
    const items = faults
      .filter(({ times }) => times === undefined || times > 0)
      .map((fault) => {
        const rest = fault.times ? `，还有 ${fault.times} 次` : ''
        // With `each`, the number counts for every address separately, so it is worded differently
        // from a remaining total.
        const often = fault.each ? `，每个地址各 ${fault.times} 次` : rest
        return create(
          'li',
          {},
          create('b', {}, nameOf(fault)),
          ` ${fault.match || '所有请求'}${often}`,
        )
      })
    active.replaceChildren(
      ...(items.length
        ? items
        : [create('li', {}, ...bilingual('现在一切正常。 / Everything works.'))]),
    )
  }

  const match = create('input', {
    placeholder: '地址的一部分 / Part of address',
  })
  // An input's `list` property is read-only, so this must be set as an attribute and can't be
  // passed to `create`.
  match.setAttribute('list', 'fault-paths')
  const paths = create('datalist', { id: 'fault-paths' })
  paths.append(...suggestions.map((value) => create('option', { value })))
  const kind = create('select')
  kind.append(...troubles.map(([text], index) => new Option(text, String(index))))
  const times = create('select')
  times.append(
    new Option('一直 / Always', ''),
    new Option('一次 / Once', '1'),
    new Option('三次 / 3 times', '3'),
    new Option('各一次 / Once each', 'each'),
  )
  const form = create('form', { className: 'line' }, match, paths, kind, times)
  form.append(create('button', {}, ...bilingual('设定 / Set')))
  form.onsubmit = async (event) => {
    event.preventDefault()
    // The fourth option has the value "3", which selects "Connection closed". The copy keeps the
    // entry in `troubles` unchanged when the address and times are added.
    const fault: Fault = { ...troubles[Number(kind.value)][1], match: match.value.trim() }
    // "Once each" becomes `times: 1` with `each`, and "3" becomes the number 3. "Always" has an
    // empty value and leaves `times` out, which means no limit.
    if (times.value === 'each') Object.assign(fault, { times: 1, each: true })
    else if (times.value) fault.times = Number(times.value)
    list(await send('POST', '/sandbox/faults', fault))
  }

  const button = (text: string, onclick: () => Promise<unknown>) =>
    create('button', { type: 'button', onclick }, ...bilingual(text))
  const tools = create(
    'div',
    { className: 'line' },
    button('恢复正常 / Repair all', async () => list(await send('DELETE', '/sandbox/faults'))),
    button('让令牌过期 / Expire tokens', () => send('POST', '/sandbox/tokens/expire')),
    button('重置社区 / Reset data', async () => list(await send('POST', '/sandbox/reset'))),
  )
  const hint =
    '让社区服务变慢或出错，然后在手机里刷新页面。“重置社区”忘掉写过的一切。' +
    '页面自己的文件写上名字也会丢失，例如 /assets/ 或 ReplyComposer；浏览器存过的不再请求，请先停用缓存。 / ' +
    'Makes the services slow or lets them fail; then reload the phone. “Reset data” forgets all that was written.'
  panel.append(create('p', { className: 'hint' }, ...bilingual(hint)), form, active, tools)
  // An empty list adds no faults, but the response contains those that are already set.
  send('POST', '/sandbox/faults', []).then(list)
}
