/** Simulates the external office viewer, as far as the pages use it. */
export const officeViewerScript = `window.WebOfficeSDK = {
  config({ url, mount }) {
    const frame = document.createElement('iframe')
    frame.src = url
    frame.style.cssText = 'display:block;width:100%;height:100%;border:0'
    mount.appendChild(frame)
    return { setToken() {} }
  },
}`

/**
 * Replaces all signs in one pass, so the & of a new code isn't escaped again: < becomes &#60;.
 * Single quotes stay, so attributes that use this need double quotes.
 */
const toHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/**
 * Gray bars that stand for a paragraph. They depend on the page's style for i, which makes them
 * blocks with a height.
 */
const lines = ['width:92%', 'width:97%', 'width:88%', 'width:60%']
  .map((style) => `<i style="${style}"></i>`)
  .join('')

/**
 * Both the name and the file come from the caller, so they are escaped wherever they enter the
 * markup.
 */
export const officeDocument = (name: string, file: string): string => `<!doctype html>
<html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${toHtml(name)}</title>
<style>
body { margin: 0; padding: 12px; background: #e9ebee; font: 14px/1.6 system-ui, sans-serif }
article { min-height: 420px; margin-bottom: 12px; padding: 32px 24px; background: #fff; box-shadow: 0 1px 4px #0002 }
h1 { margin: 0 0 20px; font-size: 18px; word-break: break-all }
i { display: block; height: 8px; margin: 12px 0; border-radius: 4px; background: #e4e6ea }
</style>
<article><h1>${toHtml(name)}</h1>${lines}<br>${lines}<br>${lines}<p><a href="${toHtml(file)}" target="_blank">打开文件</a></article>
<article>${lines}<br>${lines}</article></html>`
