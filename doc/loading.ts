/**
 * On the `load` event, writes a waiting text halfway down the window, in Chinese for `zh-`
 * languages or none.
 */
function showError(): void {
  const isChinese = (navigator.language || 'zh-CN').includes('zh-')
  const tip = document.getElementById('tip')!
  tip.textContent = isChinese ? '努力加载中...' : 'loading...'
  tip.style.color = 'black'
  tip.style.marginTop = `${window.innerHeight / 2}px`
  tip.style.marginLeft = '0px'
}

window.addEventListener('load', showError)

export {}
