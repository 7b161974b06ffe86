import {
  type FinishData,
  type PreviewDocument,
  type PreviewFailure,
  type PreviewWindow,
  previewOptions,
} from './edmBridge'
import { showImage } from './imageViewer'

const host = window as unknown as PreviewWindow

const sendFailure = (failure: PreviewFailure) => host.EdmBridge.onFail(JSON.stringify(failure))
const sendFinish = (data: FinishData) => host.EdmBridge.onFinish(JSON.stringify(data))

function fail(data: PreviewFailure): void {
  console.log('Fail msg from html', `${data.status}:${data.message}`)
  sendFailure(data)
}

function finish(data: FinishData): void {
  console.log('finish msg from html')
  if (data.docType === 'image') {
    console.log('image msg from html')
    showImage(data.link ?? '', (isLoaded) => {
      console.log(isLoaded ? 'image load finished' : 'image load error')
      if (isLoaded) sendFinish(data)
      else sendFailure({ status: -100, message: 'Load image failed.' })
    })
  } else if (data.docType === 'video') {
    console.log('video msg from html')
    sendFailure({ status: -101, message: 'Unsupport video preview.' })
  } else {
    console.log('other msg from html')
    sendFinish(data)
  }
}

function preview(): void {
  const { EdmBridge: bridge, EDMPreviewInstance } = host
  const options = previewOptions(bridge, fail, finish)
  // The native apps expect these calls as well, although the page doesn't use the results.
  bridge.getLang()
  bridge.isCheckCode()
  bridge.getStyles()
  bridge.isPagePreview()
  bridge.getWMType()

  const frame = document.getElementById('iframe') as HTMLIFrameElement
  const sandbox = bridge.getSandbox()
  if (sandbox) frame.setAttribute('sandbox', sandbox)
  const file: PreviewDocument = {
    docId: bridge.getDocId(),
    docVersion: bridge.getDocVersion(),
    name: bridge.getDocName() ?? '',
  }
  const instance = new EDMPreviewInstance(options)
  file.mount = frame
  instance.preview(file)
}

function loadPreviewScript(): void {
  const script = document.createElement('script')
  script.src = host.EdmBridge.getScriptUrl()
  script.onload = preview
  script.onerror = () => sendFailure({ status: -1, message: 'Request script falied.' })
  // `script.src` is the full URL. An attacker in the network could change unencrypted scripts.
  const isTrusted = ['https://', `${window.location.origin}/`].some((start) =>
    script.src.startsWith(start),
  )
  if (isTrusted) document.body.appendChild(script)
  else script.onerror('')
}

window.addEventListener('load', loadPreviewScript)
