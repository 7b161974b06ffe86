/*
 * Keeps the chosen user, host, colours and text size, and builds the form that changes them. The
 * choices live in one shared object, are stored for the next visit, and the user also goes into a
 * cookie that the server can read. A user picked by hand is stored separately, so a page that
 * needs another user changes the sign-in only for a while.
 */
import { bilingual, create, recall, remember } from './dom'
import { samples } from './samples'

interface Choice {
  name: 'user' | 'host' | 'dark' | 'font'
  title: string
  options: { value: string; label: string; hint?: string }[]
}

/** The form only shows the part in brackets: "员工 / Staff" for "林晓舟（员工 / Staff）". */
const users = samples.users.map(({ id, name }) => ({
  value: id,
  label: /（(.+)）/.exec(name)?.[1] ?? name,
  hint: name,
}))

const list: Choice[] = [
  { name: 'user', title: '身份 / User', options: users },
  {
    name: 'host',
    title: '宿主 / Host',
    options: [
      {
        value: 'browser',
        label: '浏览器 / Browser',
        hint: '手机浏览器：总是浅色，没有昵称空间、看图和版主操作',
      },
      { value: 'messenger', label: '信使小程序 / Messenger', hint: '信使的小程序环境' },
      { value: 'app', label: '社区 App / Community app', hint: '社区自己的应用，功能最全' },
      {
        value: 'legacy-app',
        label: '旧版社区 App / Old app',
        hint: '帖子、热榜和个人空间有旧版页面',
      },
    ],
  },
  {
    name: 'dark',
    title: '外观 / Colours',
    options: [
      { value: '0', label: '浅色 / Light' },
      { value: '1', label: '深色 / Dark', hint: '浏览器里总是浅色' },
    ],
  },
  {
    name: 'font',
    title: '字号 / Text size',
    options: [
      { value: '1', label: '标准 / Normal' },
      { value: '2', label: '大 / Large' },
      { value: '3', label: '较大 / Larger' },
      { value: '4', label: '特大 / Extra large' },
      { value: '5', label: '超大 / Huge' },
    ],
  },
]

/**
 * Stored choices override the defaults one by one, so a choice missing from the storage keeps its
 * default. Other modules import this object, which is why `choose` changes it in place.
 */
export const chosen: Record<Choice['name'], string> = {
  ...{ user: 'staff', host: 'app', dark: '0', font: '1' },
  ...recall('choices', {}),
}

/**
 * The cookie lasts 365 days and applies to all paths of this origin.
 */
const signIn = () => {
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store is missing in older browsers.
  document.cookie = `sandbox_user=${chosen.user}; path=/; max-age=31536000`
}

function choose(name: Choice['name'], value: string): void {
  chosen[name] = value
  remember('choices', chosen)
  signIn()
}

/** Signs in as the user that a page needs. If it needs none, as the one last chosen in the form. */
export function chooseUser(id = recall('ownUser', 'staff')): void {
  // If "staff" was picked by hand and a page needs another user, only `chosen.user` changes. The
  // next page without a user of its own finds "staff" under `ownUser` and signs in as that again.
  if (id === chosen.user) return
  choose('user', id)
  // Setting `checked` from a script fires no change event, so neither `ownUser` nor `onChange` is
  // affected. The form must already exist and contain this user.
  document.querySelector<HTMLInputElement>(`input[name="user"][value="${id}"]`)!.checked = true
}

export function showChoices(place: HTMLElement, onChange: () => void): void {
  // Stored choices may be older than the cookie, so both are brought in line before a page is
  // opened.
  signIn()
  for (const { name, title, options } of list) {
    const group = create('fieldset', {}, create('legend', {}, ...bilingual(title)))
    for (const { value, label, hint } of options) {
      const input = create('input', {
        type: 'radio',
        name,
        value,
        checked: chosen[name] === value,
        onchange: () => {
          choose(name, value)
          // Only a user picked in the form is stored here; `chooseUser` leaves this value alone.
          if (name === 'user') remember('ownUser', value)
          onChange()
        },
      })
      group.append(
        create('label', { title: hint ?? '' }, input, create('span', {}, ...bilingual(label))),
      )
    }
    place.append(group)
  }
}
