/*
 * Directs the pages' requests to the sandbox and turns options from the URL into stored settings.
 * `storeAddressSettings` writes them under the keys that the pages read, and `isDark` reads one of
 * them back for the sandbox's own frames.
 */
import { baseUrlTable } from '../../../src/core/settings'
import { addressOption, hasRuntime, isLegacyApp } from './options'
import { readJson, writeJson } from './storage'

const englishHost = 'people-en-x.localhost'

/** Makes the pages send their requests to the sandbox instead of the company's servers. */
export function installDeployment(): void {
  const { origin, protocol, hostname, port } = window.location
  const at = (name: string) => `${protocol}//${name}${port ? `:${port}` : ''}`
  const english = hostname.includes('-en-')
  const chineseOrigin = english ? at('localhost') : origin
  const englishOrigin = english ? origin : at(englishHost)
  const target = window as { qzSettings?: object }
  // Settings that the page already has are spread last and win over these. An existing
  // `baseUrlTable` replaces the whole table, not single entries.
  target.qzSettings = {
    baseUrlTable: { ...baseUrlTable, prod_cn: chineseOrigin, prod_en: englishOrigin },
    IMAGE_HOST: origin,
    PEXA_GATEWAY_HOST: origin,
    ANALYTICS_HOST: origin,
    LOGIN_URL: `${origin}/sandbox/hosts/login1?redirect=`,
    ...target.qzSettings,
  }
}

const settingKeys = {
  font: 'qz_app_common_fontsize_data',
  admin: 'qz_app_common_admin_data',
  basic: 'qz_app_common_basicmode_data',
  dark: 'qz_app_common_darkmode_data',
}

/** Pages read these settings from the app's storage, or in browsers from `localStorage`. */
const write = (key: string, value: unknown) =>
  hasRuntime || isLegacyApp
    ? writeJson(key, value)
    : localStorage.setItem(key, JSON.stringify(value))

export function storeAddressSettings(): void {
  const [font, admin, basic, dark] = ['font', 'admin', 'basic', 'dark'].map(addressOption)
  // A missing option is null and leaves the stored value alone. The text "0" is truthy, so
  // `admin=0` does store false.
  if (font) write(settingKeys.font, Number(font))
  if (admin) write(settingKeys.admin, admin === '1')
  if (basic) write(settingKeys.basic, basic === '1')
  if (dark) {
    const on = dark === '1'
    write(settingKeys.dark, { darkMode: on, darkModeSet: on, followSys: false })
  }
}

/**
 * Without a stored setting the fallback is an empty object, which counts as light.
 */
export const isDark = (): boolean =>
  readJson<{ darkMode?: boolean }>(settingKeys.dark, {}).darkMode === true
