/** The server that delivers this script also provides the SDK's configuration. */
function ownHosts(): Record<string, string> {
  const [, scheme, host, path] =
    /^(https?:\/\/)([^/]+)(.*)/.exec((document.currentScript as HTMLScriptElement)?.src ?? '') ?? []
  if (!host) return {}
  return path.startsWith('/vaprel/')
    ? { scheme, gatewayHost: host, gatewayTestHost: host }
    : { scheme, analyticsHost: host, analyticsTestHost: host }
}

/** A page can replace any of these in `window.oxmSettings` before it loads the script. */
const defaults = {
  scheme: 'https://',
  analyticsHost: 'analytics.qelvor.example',
  analyticsTestHost: 'analytics-test.qelvor.example',
  gatewayHost: 'gateway.qelvor.example',
  gatewayTestHost: 'gateway-test.qelvor.example',
  tarnHost: 'tarn.qelvor.example',
  tarnTestHost: 'tarn-test.qelvor.example',
  oskHost: 'osk.qelvor.example',
  oskTestHost: 'osk-test.qelvor.example',
  /** Path before "/trackerload" on the tarn and osk hosts. */
  consolePrefix: '',
}

export type Settings = typeof defaults

export const settings: Settings = {
  ...defaults,
  ...ownHosts(),
  ...(window as { oxmSettings?: Partial<Settings> }).oxmSettings,
}
