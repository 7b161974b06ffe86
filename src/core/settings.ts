/**
 * Settings that differ between deployments. They can be changed without a new build: the HTML page,
 * or the server that delivers it, sets `window.qzSettings` to the values that replace those below.
 */
const overrides = (window as { qzSettings?: Record<string, unknown> }).qzSettings ?? {}

const setting = <T>(name: string, value: T): T =>
  name in overrides ? (overrides[name] as T) : value

/** Origins of the community by "<env>_<language>". */
export const baseUrlTable = /* @__PURE__ */ setting<Record<string, string>>('baseUrlTable', {
  alpha_cn: 'https://people-alpha.qelvor.example',
  beta_cn: 'https://people-beta.qelvor.example',
  uata_cn: 'https://people-uata.qelvor.example',
  perf_cn: 'https://people-perf.qelvor.example',
  stress_cn: 'https://people-stress.qelvor.example',
  prod_cn: 'https://people.qelvor.example',
  qlab_cn: 'https://people-qlab.qelvor.example',
  alpha_en: 'https://people-en-alpha.qelvor.example',
  beta_en: 'https://people-en-beta.qelvor.example',
  perf_en: 'https://people-en-perf.qelvor.example',
  stress_en: 'https://people-en-stress.qelvor.example',
  prod_en: 'https://people-en.qelvor.example',
})

export const PROD_ORIGIN = /* @__PURE__ */ (() => baseUrlTable.prod_cn)()
export const PROD_EN_ORIGIN = /* @__PURE__ */ (() => baseUrlTable.prod_en)()
/** Origin of the static files of the Chinese production site. Empty: the site itself has them. */
export const IMAGE_HOST = /* @__PURE__ */ setting('IMAGE_HOST', 'https://images.qelvor.example')
/** Origins of the company's gateway, through which mini-programs send their requests. */
export const PEXA_GATEWAY_HOST = /* @__PURE__ */ setting(
  'PEXA_GATEWAY_HOST',
  'https://gateway.qelvor.example',
)
export const PEXA_GATEWAY_TEST_HOST = /* @__PURE__ */ setting(
  'PEXA_GATEWAY_TEST_HOST',
  'https://gateway-test.qelvor.example',
)
/** Sign-in page. The encoded URL to return to is appended. */
export const LOGIN_URL = /* @__PURE__ */ setting(
  'LOGIN_URL',
  'https://account.qelvor.example/login1?redirect=',
)
export const LOGIN_TEST_URL = /* @__PURE__ */ setting(
  'LOGIN_TEST_URL',
  'https://account-test.qelvor.example/login1?redirect=',
)
export const SUPPORT_MAIL = /* @__PURE__ */ setting('SUPPORT_MAIL', 'support@qelvor.example')
export const COMPANY_DOMAIN = /* @__PURE__ */ setting('COMPANY_DOMAIN', 'qelvor.example')
/** Sites of this domain that embed the picture gallery may control it with `postMessage`. */
export const TRUSTED_SITE_DOMAIN = /* @__PURE__ */ setting('TRUSTED_SITE_DOMAIN', 'qelvor.example')
/** Origin under which the community's app serves the pages that are installed with it. */
export const APP_LOCAL_ORIGIN = /* @__PURE__ */ setting(
  'APP_LOCAL_ORIGIN',
  'https://app-local.qelvor.example',
)
/** Ids of the community's app, used to open it from a browser. */
export const APP_ANDROID_ID = /* @__PURE__ */ setting('APP_ANDROID_ID', 'com.qelvor.zefora')
export const APP_CORVEL_ID = /* @__PURE__ */ setting('APP_CORVEL_ID', 'com.qelvor.zefora.corvel')
/** App store that is opened if the community's app is not installed. */
export const APP_STORE_HOST = /* @__PURE__ */ setting('APP_STORE_HOST', 'store.corvel.example')
export const BIRTHDAY_ORIGIN = /* @__PURE__ */ setting(
  'BIRTHDAY_ORIGIN',
  'https://intranet.qelvor.example',
)
export const BIRTHDAY_TEST_ORIGIN = /* @__PURE__ */ setting(
  'BIRTHDAY_TEST_ORIGIN',
  'https://intranet-test.qelvor.example',
)
/** Origins from which browsers load the script that reports page views. */
export const ANALYTICS_HOST = /* @__PURE__ */ setting(
  'ANALYTICS_HOST',
  'https://analytics.qelvor.example',
)
export const ANALYTICS_TEST_HOST = /* @__PURE__ */ setting(
  'ANALYTICS_TEST_HOST',
  'https://analytics-test.qelvor.example',
)
/** URL of the analytics SDK, a JavaScript module. Empty: no events such as searches are sent. */
export const ANALYTICS_SDK_URL = /* @__PURE__ */ setting('ANALYTICS_SDK_URL', '')

/** URL of the script that shows office documents. Empty: the copy among the static files. */
export const OFFICE_SDK_URL = /* @__PURE__ */ setting('OFFICE_SDK_URL', '')

/** Footer of the page about the community. {0} is the current year. */
export const aboutLines = /* @__PURE__ */ setting('aboutLines', [
  '备案号：示例ICP备00000000号-1',
  'people.qelvor.example',
  'Copyright © {0} Qelvor 版权所有',
])
/** Privacy policies of the third-party SDKs that the app contains. */
export const KIT_RULES = /* @__PURE__ */ setting('KIT_RULES', {
  wechat: 'https://wechat-sdk.example/privacy',
  sensors: 'https://sensors-sdk.example/privacy',
})

/** Ids of the mini-programs, by environment. */
export const appIdTable = /* @__PURE__ */ setting<Record<string, Record<string, string>>>(
  'appIdTable',
  {
    alpha: {
      index_appId: '511758532454376',
      dev_appId: '511758532454376',
      detail_appId: '971758532510652',
      admin_appId: '731758532571388',
      space_appId: '071758532766496',
      donation_appId: '611758532692797',
      qelvorPeople_appId: '501758532940928',
    },
    beta: {
      index_appId: 'S007913',
      dev_appId: 'S007913',
      detail_appId: 'S007915',
      admin_appId: '691758247363820',
      space_appId: 'S007940',
      donation_appId: 'S007936',
      qelvorPeople_appId: 'S007938',
    },
    qlab: {
      index_appId: 'S007913',
      dev_appId: 'S007913',
      detail_appId: 'S007915',
      admin_appId: '691758247363820',
      space_appId: 'S007940',
      donation_appId: 'S007936',
      qelvorPeople_appId: 'S007938',
    },
    uata: {
      index_appId: '401752457907892',
      dev_appId: '401752457907892',
      detail_appId: '991748347056728',
      admin_appId: '931752458321831',
      space_appId: '251752458451190',
      donation_appId: '041752458201938',
    },
    stress: {
      index_appId: '941758529572128',
      dev_appId: '941758529572128',
      detail_appId: '381758531732305',
      admin_appId: '761758531842793',
      space_appId: '491758531987944',
      donation_appId: '351758531933003',
      qelvorPeople_appId: '131758531642359',
    },
    prod: {
      index_appId: 'S008846',
      dev_appId: 'S008846',
      detail_appId: 'S008848',
      admin_appId: 'S008850',
      space_appId: 'S008849',
      donation_appId: 'S008852',
      qelvorPeople_appId: 'S008851',
    },
  },
)
