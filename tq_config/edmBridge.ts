/**
 * Describes the native object of the app and translates it into the options that the document
 * service's preview class is constructed with. `previewOptions` calls the getters once, when it is
 * invoked, so later changes in the app don't reach an existing options object. The two callbacks
 * are passed on as they are.
 */
type TextGetter =
  | 'getScriptUrl'
  | 'getAppId'
  | 'getEnv'
  | 'getNeWork'
  | 'getRequestMethod'
  | 'getSdkDomain'
  | 'getSdkDomainHeader'
  | 'getSdkDomainParam'
  | 'getUserId'
  | 'getEndPoint'
  | 'getBaseUrl'
  | 'getJsLibHtml'
  | 'getText'
  | 'getToolBars'
  | 'getTextStyle'
  | 'getLayerWmStyle'
  | 'getDocId'
  | 'getDocVersion'
  | 'getSandbox'
/**
 * Declared only for the bridge on the window, so code that receives a plain `EdmBridge` can't call
 * them.
 */
type UnusedGetter = 'getLang' | 'isCheckCode' | 'getStyles' | 'isPagePreview' | 'getWMType'

/** The native object that the app provides to this page. */
export interface EdmBridge extends Record<TextGetter, () => string> {
  /**
   * Unlike the text getters, this may return null, which callers must handle before filling
   * `PreviewDocument.name`.
   */
  getDocName(): string | null
  isHttps(): unknown
  showFlip(): unknown
  onFinish(text: string): void
  onFail(text: string): void
}

export interface PreviewDocument {
  docId: string
  docVersion: string
  name: string
  mount?: HTMLIFrameElement
}

export interface FinishData {
  docType: string
  /** URL of a picture or video. */
  link?: string
}

export interface PreviewFailure {
  status: number
  message: string
}

export interface PreviewWindow {
  EdmBridge: EdmBridge & Record<UnusedGetter, () => unknown>
  /** Defined by the document service's script. */
  EDMPreviewInstance: new (
    options: ReturnType<typeof previewOptions>,
  ) => { preview(document: PreviewDocument): void }
}

export function previewOptions(
  bridge: EdmBridge,
  fail: (data: PreviewFailure) => void,
  finish: (data: FinishData) => void,
) {
  // The getters wrapped in `JSON.parse` must return valid JSON. An empty string throws here, so no
  // options are created and neither callback is called.
  return {
    appId: bridge.getAppId(),
    env: bridge.getEnv(),
    network: bridge.getNeWork(),
    https: bridge.isHttps(),
    tokenMethod: bridge.getRequestMethod(),
    sdkDomain: bridge.getSdkDomain(),
    sdkDomainHeader: JSON.parse(bridge.getSdkDomainHeader()),
    sdkDomainParame: JSON.parse(bridge.getSdkDomainParam()),
    userId: bridge.getUserId(),
    endPoint: bridge.getEndPoint(),
    baseurl: bridge.getBaseUrl(),
    jslibhtml: bridge.getJsLibHtml(),
    showFlip: bridge.showFlip(),
    text: bridge.getText(),
    bar: JSON.parse(bridge.getToolBars()),
    textStyle: JSON.parse(bridge.getTextStyle()),
    layerWmStyle: JSON.parse(bridge.getLayerWmStyle()),
    fail,
    finish,
  }
}
