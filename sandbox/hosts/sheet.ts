/** A placeholder for native pages of apps. Displays the data that the web page passed to them. */
export const placeholderPage = `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<title>手机</title>
<style>
  * { box-sizing: border-box }
  body { margin: 0; min-height: 100vh; display: flex; flex-direction: column; background: #f3f4f6; color: #1d2129; font: 15px/1.6 system-ui, "PingFang SC", "Microsoft YaHei", "WenQuanYi Micro Hei", sans-serif }
  main { flex: 1; width: 100%; max-width: 460px; margin: 0 auto; padding: 72px 24px 24px }
  h1 { margin: 0 0 4px; font-size: 22px }
  p { margin: 0 0 20px; color: #6b7280 }
  pre { margin: 0 0 20px; padding: 14px 16px; border-radius: 12px; background: #fff; font: 12px/1.6 ui-monospace, Menlo, monospace; white-space: pre-wrap; word-break: break-all }
  button, a.button { display: block; width: 100%; margin: 0 0 10px; padding: 13px 16px; border: 0; border-radius: 12px; background: #fff; color: inherit; font: inherit; text-align: left; text-decoration: none; cursor: pointer }
  .close { background: #e87523; color: #fff; text-align: center }
  img, video { display: block; width: 100%; margin: 0 0 16px; border-radius: 12px }
  @media (prefers-color-scheme: dark) { body { background: #17181c; color: #e8eaed } pre, button, a.button { background: #26282e } .close { background: #e87523 } p { color: #9aa0a6 } }
</style>
</head>
<body>
<main></main>
<script>
(function () {
  var query = new URLSearchParams(location.search)
  var redirect = query.get('redirect')
  var name = query.get('name') || (redirect ? 'login' : '')
  var asked = window.frameElement && window.frameElement.dataset.asked
  var data = asked ? JSON.parse(asked) : null
  var titles = {
    login: ['登录', '以谁的身份继续？'],
    logout: ['已退出登录', '现在是访客。'],
    closed: ['页面已关闭', '这是打开的最后一个页面。'],
    web: ['外部网页', '手机会在这里打开：'],
    miniProgram: ['其他小程序', '沙盒里没有这个小程序。'],
    phoneCall: ['拨打电话', '手机会拨打：'],
    share: ['分享', '应用会分享：'],
    document: ['打开文件', '手机会打开：'],
    shortVideo: ['短视频播放器', '应用自带的播放器会播放：'],
    sysmail: ['写邮件', '手机会打开邮件：'],
    preview: ['图片预览', ''],
    play: ['播放视频', ''],
    zefApp: ['下载社区应用', '手机上没有社区应用时会打开这个页面。'],
  }
  var main = document.querySelector('main')
  function add(tag, text, className) {
    var element = document.createElement(tag)
    if (text !== undefined) element.textContent = text
    if (className) element.className = className
    main.append(element)
    return element
  }
  function sign(user) { document.cookie = 'sandbox_user=' + user + '; path=/; max-age=31536000' }
  var pages = window !== window.parent && window.parent.__hostPages
  function close() {
    if (pages) pages.close(window)
    else location.assign('/')
  }
  var title = titles[name] || ['应用页面“' + name + '”', '应用会打开自己的页面：']
  add('h1', title[0])
  if (title[1]) add('p', title[1])
  if (name === 'login') {
    var users = { staff: '员工', moderator: '版主', org: '组织账号', banned: '被禁言的员工', guest: '访客' }
    Object.keys(users).forEach(function (user) {
      add('button', users[user]).onclick = function () {
        sign(user)
        var here = redirect && new URL(redirect, location.href)
        if (here && here.origin === location.origin) return location.assign(here.href)
        var opener = pages && pages.all().slice(-2)[0]
        close()
        if (opener) opener.location.reload()
      }
    })
  } else if (name === 'logout') {
    sign('guest')
  } else if (name === 'preview') {
    ;(data && data.sources || []).forEach(function (source) {
      add('img').src = typeof source === 'string' ? source : source.url || source.src || ''
    })
  } else if (name === 'play') {
    var video = add('video')
    video.controls = true
    video.src = 'zqfile://' + data.url
  } else if (data) {
    add('pre', JSON.stringify(data, null, 2))
    if (/^https?:/.test(data.address)) {
      var link = add('a', '在新标签页中打开', 'button')
      link.href = data.address
      link.target = '_blank'
      link.rel = 'noopener noreferrer'
    }
  }
  add('button', pages ? '返回' : '回到沙盒首页', 'close').onclick = close
})()
</script>
</body>
</html>`
