/*
 * Plays the desktop site around a phone page. It derives the phone address from its own URL, loads
 * it in a frame, and lists the messages that come back, with buttons for those that ask for a link
 * or a change of user. A new hash or user replaces the frame.
 */
import '../galleryImage'

interface Message {
  key: string
  data?: unknown
  from: 'h5'
}

const content = document.getElementById('content')!
const messages = document.getElementById('messages')!

function phoneAddress(): string {
  const { pathname, hash } = window.location
  // `/next/detail/` gives `detail`. For `/next/` the part is an empty string, so the default
  // doesn't apply and the `||` in the result chooses `index`.
  const [, , section = 'index'] = pathname.split('/')
  const packages: Record<string, string> = { plus: 'index', topic: 'index', index: 'index' }
  const name = hash.startsWith('#/post') ? 'space' : (packages[section] ?? section)
  const route = hash
    .replace('#/list?boxid=', '#/storebox?boxid=')
    .replace('module=home&tab=post', 'module=post')
    .replace('module=home&tab=comment', 'module=reply')
  return `/h5/${name || 'index'}/new.html${route || '#/hot'}`
}

function show(): void {
  const frame = document.createElement('iframe')
  const address = phoneAddress()
  // Pages of posts can run inside the PC site. Others may redirect a desktop browser to this site
  // again, so they run as in a phone's browser.
  frame.dataset.host = address.startsWith('/h5/detail/') ? 'pc' : 'browser'
  frame.dataset.pcSite = 'true'
  frame.src = address
  content.replaceChildren(frame)
}

function open(address: string): void {
  const url = new URL(address, window.location.href)
  if (!/^https?:$/.test(url.protocol)) return
  if (url.origin === window.location.origin) {
    // Inverse of `phoneAddress`: `/h5/detail/new.html#/index?uuid=1` becomes
    // `/next/detail/#/index?uuid=1`. If only the hash differs, the page stays and `hashchange`
    // shows the new route.
    const path = url.pathname.replace(/^\/h5\//, '/next/').replace('new.html', '')
    window.location.assign(path + url.search + url.hash)
  } else window.open(url.href, '_blank', 'noopener')
}

function signIn(user: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store is missing in older browsers.
  document.cookie = `sandbox_user=${user}; path=/; max-age=31536000`
  // Pages in the frame loaded their data for the previous user, so they must start again with the
  // new cookie.
  show()
}

function addButton(place: HTMLElement, text: string, onclick: () => void): void {
  const button = document.createElement('button')
  Object.assign(button, { type: 'button', textContent: text, onclick })
  place.append(button)
}

function list({ key, data }: Message): void {
  const item = document.createElement('li')
  const name = document.createElement('b')
  const value = document.createElement('code')
  name.textContent = key
  value.textContent = data === undefined ? '' : JSON.stringify(data)
  item.append(name, value, document.createElement('br'))
  if (key === 'url') addButton(item, '打开', () => open(String(data)))
  if (key === 'login') addButton(item, '以员工登录', () => signIn('staff'))
  if (key === 'logout') addButton(item, '退出登录', () => signIn('guest'))
  messages.prepend(item)
}

window.addEventListener('message', ({ data, origin }) => {
  // Other scripts may post to this window too, even without data, hence the `?.`.
  if (origin !== window.location.origin || data?.from !== 'h5') return
  list(data)
  if (data.key === 'url') open(String(data.data))
})
window.addEventListener('hashchange', show)
show()
