/*
 * Lists the calls that pages in the phone make to their host, and lets the user make chosen calls
 * fail. Calls arrive as window messages, and several messages with the same id update one row as
 * the call proceeds. Faults take the other direction: the form writes them straight into an object
 * on the phone's bottom page.
 */
import type { Fault, HostCall } from '../../hosts/page/types'
import { bilingual, create } from './dom'
import { phonePages } from './phone'

/**
 * Rows by the id of their call. A Map keeps the order of insertion, so its first entry is the
 * oldest row.
 */
const rows = new Map<string, HTMLElement>()
const limit = 300
const quiet = ['log', 'oxm']

const brief = (value: unknown): string => {
  const text = value === undefined ? '' : JSON.stringify(value)
  return text.length > 160 ? `${text.slice(0, 160)}…` : text
}

/**
 * A `fetch` of `/vaprel/pgat/abc/posts/1` with the method "post", answered with the status "0" and
 * the message "ok", reads "POST /posts/1 → 0 ok". Other calls show their arguments and answer as
 * shortened JSON.
 */
function summary({ name, args, answer }: HostCall): string {
  if (name === 'fetch' && Array.isArray(args)) {
    const [url, options] = args as [string, { method?: string }?]
    const path = url.replace(/^https?:\/\/[^/]+/, '').replace(/^\/vaprel\/pgat\/\w+/, '')
    const { data } = (answer ?? {}) as { data?: { status?: unknown; message?: unknown } }
    // A call that is still waiting shows only its method and path. If the answer has no message,
    // its JSON takes that place.
    const result =
      answer === undefined ? '' : ` → ${data?.status ?? ''} ${data?.message ?? brief(answer)}`
    return `${(options?.method ?? 'get').toUpperCase()} ${path}${result}`
  }
  return [brief(args), brief(answer)].filter(Boolean).join(' → ')
}

const states = { waiting: '…', done: '✓', failed: '✕', silent: '∅' }

function fill(row: HTMLElement, call: HostCall): void {
  // This replaces all classes of the row, so the class "quiet" has to be added again after each
  // call of `fill`.
  row.className = `call ${call.state}`
  const full = JSON.stringify({ args: call.args, answer: call.answer }, null, 2)
  row.replaceChildren(
    create('span', { className: 'state' }, states[call.state]),
    create('b', {}, call.name),
    create('small', {}, call.page),
    create('code', { title: full }, summary(call)),
  )
}

function faultForm(): HTMLFormElement {
  const name = create('input', {
    placeholder: '调用名 / Name of a call: getStorage, ext:openWebview, * (all)',
  })
  const kind = create('select')
  const options: [Fault | '', string][] = [
    ['fail', '失败 / Fails'],
    ['silent', '不回答 / No response'],
    ['', '恢复正常 / Works'],
  ]
  kind.append(...options.map(([value, text]) => create('option', { value }, text)))
  const form = create(
    'form',
    { className: 'line' },
    name,
    kind,
    create('button', {}, ...bilingual('设定 / Set')),
  )
  form.onsubmit = (event) => {
    event.preventDefault()
    // Looked up on submit, since the phone may have opened another page in the meantime. Nothing
    // happens if no page is open or the page has no such object.
    const faults = phonePages()[0]?.__hostFaults
    if (!faults || !name.value) return
    // "Works" has an empty value and removes the fault, so the call behaves normally again.
    if (kind.value) faults[name.value] = kind.value as Fault
    else delete faults[name.value]
  }
  return form
}

export function showCalls(panel: HTMLElement, onCount: (count: number) => void): void {
  const list = create('div', { className: 'calls' })
  const empty = create(
    'p',
    { className: 'hint' },
    ...bilingual(
      '在信使小程序或社区 App 里打开页面，这里就会列出它对宿主的每次调用。 / ' +
        'Lists what a page in the messenger or the app calls of its host.',
    ),
  )
  const withLogs = create('input', {
    type: 'checkbox',
    onchange: () => list.classList.toggle('logs'),
  })
  // A call that is still running when the list is cleared gets a new row with its next message.
  const clearList = () => {
    rows.clear()
    list.replaceChildren()
    onCount(0)
  }
  const clear = create(
    'button',
    { type: 'button', onclick: clearList },
    ...bilingual('清空 / Clear'),
  )
  const tools = create(
    'div',
    { className: 'line' },
    create('label', {}, withLogs, ...bilingual(' 显示日志 / Show logs')),
    clear,
  )
  panel.append(faultForm(), tools, empty, list)

  window.addEventListener('message', ({ data, origin }) => {
    if (origin !== window.origin || data?.type !== 'sandbox-call') return
    const call = data.call as HostCall
    let row = rows.get(call.id)
    if (!row) {
      row = create('div')
      rows.set(call.id, row)
      list.prepend(row)
      empty.hidden = true
      if (rows.size > limit) {
        // Takes the first entry of the Map. The 301st call thus removes the oldest row from both
        // the page and the Map.
        const [[oldest, element]] = rows
        element.remove()
        rows.delete(oldest)
      }
    }
    fill(row, call)
    if (quiet.includes(call.name)) row.classList.add('quiet')
    // Counted from the rows on the page, so log calls don't raise the number on the tab, even
    // while they are shown.
    onCount(list.querySelectorAll('.call:not(.quiet)').length)
  })
}
